#pragma once
#include <memory>

#include "engine/display/DrawCounts.h"
#include "engine/render/Texture.h"

namespace engine {

class Camera;

/// The window with the picture of one App. It reads what there is to see and never changes it.
class Display {
public:
    /// None, with a log line, when this machine can't draw. Without a desktop it draws unseen, for pictures in files.
    static std::unique_ptr<Display> Open();
    ~Display();
    /// Whether a person can see it.
    static bool IsOnDesktop();

    /// Gives the window two thirds of the desktop where it has room, and a place beside the panels.
    void SuitDesktop();
    /// The window gets the size that was written into `Screen`; otherwise `Screen` follows the window. Hands on focus
    /// and the wish to quit.
    void ReadWindow();

    // One frame: all cameras by depth between start and show, which waits for the screen. While nobody can see the
    // window, most frames get no picture.
    void StartFrame();
    void Draw(const Camera& camera);
    void Show();
    /// Some drivers lose what the graphics device holds while the machine sleeps.
    void UploadAgain();

    /// The last one that was shown.
    Texture Picture() const;
    /// What there is to see now, in any size.
    Texture Paint(int width, int height);
    /// Of the last frame.
    DrawCounts Counts() const;

private:
    struct Parts;
    explicit Display(std::unique_ptr<Parts> parts);
    void FollowWindow();

    std::unique_ptr<Parts> parts;
};

} // namespace engine
