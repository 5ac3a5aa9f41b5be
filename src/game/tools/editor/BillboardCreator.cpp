/*
 * Fits an orthographic camera around one object, waits until the frame is drawn, and reads the
 * picture back from the screen's corner. The texture is kept in image and written to a file if a
 * path is given.
 */
#include "game/tools/editor/BillboardCreator.h"

#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/storage/Files.h"
#include "game/core/scene/TransformExtensions.h"

namespace game {

using namespace engine;

void BillboardCreator::OnStarted() {
    const Ref<Camera> camera = Camera::Main();
    const Bounds bounds = TransformExtensions::GetGlobalBounds(*objectToRender);
    const Vector3 eye(bounds.center.x, bounds.center.y, bounds.Min().z - 1);
    camera->isOrthographic = true;
    // The viewport is a share of the screen: 128 pixels of 1280 give 0.1. Grabbing reads the same
    // corner.
    camera->viewport = {0, 0, Ratio(imageWidth, Screen::Width()), Ratio(imageHeight, Screen::Height())};
    camera->background = Colors::CLEAR;
    camera->Object().SetPosition(eye);
    camera->nearPlane = 0.5f;
    // For an object from z -2 to 2 the eye is at -3 and the far plane at 15, ten units behind the
    // object's back.
    camera->farPlane = 10 - eye.z + bounds.Max().z;
    // Extents are half sizes; the larger one plus one percent leaves a thin margin.
    camera->orthographicSize = std::max(bounds.extents.x, bounds.extents.y) * 1.01f;
    if (!grab) Start(Grabbing(camera));
}

Routine BillboardCreator::Grabbing(Ref<Camera> camera) {
    co_yield EndOfFrame;
    std::vector<Color> pixels = Screen::ReadPixels(0, 0, imageWidth, imageHeight)->GetPixels();
    for (Color& pixel : pixels) pixel.a = pixel.r != camera->background.r ? 1 : 0;
    image = std::make_shared<Texture>(imageWidth, imageHeight);
    image->SetPixels(pixels);
    grab = true;
    if (!filePath.empty()) SaveTexture(*image, filePath);
}

void BillboardCreator::SaveTexture(const Texture& texture, const std::string& filePath) {
    if (!Files::Data().Write(filePath, texture.EncodePng())) Log::Error("{} could not be written", filePath);
}

} // namespace game
