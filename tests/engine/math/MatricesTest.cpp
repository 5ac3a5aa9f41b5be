/*
 * Checks placing, viewing and projecting matrices and axis-aligned boxes against points worked out
 * by hand. The convention throughout is that z points forward, and a yaw of 90 degrees turns
 * forward to the right. Inverses and zero rotations also have to give finite results where plain
 * arithmetic would divide by zero.
 */
#include "engine/math/Matrices.h"

#include "engine/math/Bounds.h"
#include "engine/math/Near.h"

using namespace engine;

TEST(Matrices, PlaceAndComeBack) {
    Matrix4 matrix = Matrix({10, 0, 0}, FromEuler(0, 90, 0), {1, 2, 3});
    // Scaled to (1, 2, 3), then turned to (3, 2, -1), then moved by 10 along x. The vector in the
    // next check leaves out the move.
    EXPECT_TRUE(Near(TransformPoint(matrix, {1, 1, 1}), Vector3(13, 2, -1)));
    EXPECT_TRUE(Near(TransformVector(matrix, {1, 1, 1}), Vector3(3, 2, -1)));
    EXPECT_TRUE(Near(TransformPoint(Inverse(matrix), {13, 2, -1}), Vector3(1)));
    // A quaternion of zeros counts as no rotation, so only the move applies.
    EXPECT_TRUE(Near(TransformPoint(Matrix({1, 0, 0}, Quaternion(0, 0, 0, 0)), UP), Vector3(1, 1, 0)));
}

TEST(Matrices, InverseOfAFlatOneGivesZerosAlongTheLostAxes) {
    Matrix4 flat = Matrix({10, 0, 0}, FromEuler(0, 90, 0), {2, 2, 0});
    // Less the place it is (5, 2, -2), turned back (2, 2, 5), and divided by the scale (1, 1). The
    // z axis was scaled to 0 and cannot be recovered, so it gives 0 instead of infinity.
    EXPECT_TRUE(Near(TransformPoint(Inverse(flat), {15, 2, -2}), Vector3(1, 1, 0)));
    EXPECT_TRUE(Near(TransformPoint(Inverse(Matrix({10, 0, 0}, NO_ROTATION, {})), {15, 2, -2}), Vector3{}));
}

TEST(Matrices, CamerasSeeForwardRightAndUp) {
    Matrix4 view = ViewMatrix({0, 5, 0}, FromEuler(0, 90, 0));
    // Relative to the camera the point is (10, 1, -2). The camera looks along x, so that is 10
    // ahead, and -2 along z is 2 to its right.
    EXPECT_TRUE(Near(TransformPoint(view, {10, 6, -2}), Vector3(2, 1, 10)));

    auto clip = [](const Matrix4& projection, Vector3 point) {
        Vector4 result = projection * Vector4(point, 1);
        return Vector3(result) / result.w;
    };
    Matrix4 perspective = Perspective(90, 2, 1, 100);
    // At depth 10 an angle of 90 degrees sees 10 up, and 20 sideways with the aspect of 2, so this
    // is the corner. Its depth is compared with that of the centre.
    EXPECT_TRUE(Near(clip(perspective, {20, 10, 10}), Vector3(1, 1, clip(perspective, {0, 0, 10}).z)));
    EXPECT_TRUE(Near(clip(perspective, {0, 0, 1}), Vector3(0, 0, -1)));
    EXPECT_TRUE(Near(clip(perspective, {0, 0, 100}), Vector3(0, 0, 1)));
    EXPECT_TRUE(Near(clip(Orthographic(5, 2, 0, 10), {10, 5, 10}), Vector3(1)));
}

TEST(Bounds, HoldWhatTheyShould) {
    Bounds box{{1, 1, 1}};
    box.Encapsulate({3, 0, 1});
    EXPECT_TRUE(Near(box.Min(), Vector3(1, 0, 1)));
    EXPECT_TRUE(Near(box.Max(), Vector3(3, 1, 1)));
    box.Encapsulate(Bounds{{2, 0, 2}, {1, 1, 1}});
    EXPECT_TRUE(Near(box.center, Vector3(2, 0, 2)));

    EXPECT_TRUE(box.Contains({3, 1, 3})) << "a corner";
    EXPECT_FALSE(box.Contains({3.01f, 0, 2}));
    EXPECT_TRUE(box.Intersects({{4, 0, 2}, {1, 1, 1}})) << "touching";
    EXPECT_FALSE(box.Intersects({{4.1f, 0, 2}, {1, 1, 1}}));
    EXPECT_TRUE(Near(box.ClosestPoint({6, 0, 7}), Vector3(3, 0, 3)));
    // The nearest point is (3, 0, 3), so the distance squared is 3² + 4² = 25.
    EXPECT_EQ(box.SqrDistance({6, 0, 7}), 25);
    EXPECT_EQ(box.SqrDistance({2, 0, 2}), 0);

    // The centre becomes (0, 0, 4), then (4, 0, 0), then (4, 1, 0). The doubled extents (2, 4, 6)
    // swap x and z in the turn.
    Bounds turned = Bounds{{0, 0, 2}, {1, 2, 3}}.Transformed(Matrix({0, 1, 0}, FromEuler(0, 90, 0), Vector3(2)));
    EXPECT_TRUE(Near(turned.center, Vector3(4, 1, 0)));
    EXPECT_TRUE(Near(turned.extents, Vector3(6, 4, 2)));
}
