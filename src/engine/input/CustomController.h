#pragma once
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct InputConfiguration;

/// The controls on the screen as one controller. What is not written anew in each input-source update is let go.
class CustomController {
public:
    static constexpr std::string_view TAG = "touchController";

    explicit CustomController(const InputConfiguration& configuration) : configuration(configuration) {}

    const std::string tag{TAG};

    // An unknown name or number changes nothing, with one log line.
    void SetAxis(std::string_view name, float value);
    void SetAxis(int number, float value);
    void SetButton(std::string_view name, bool isPressed);
    void SetButton(int number, bool isPressed);

    /// 0 or 1 for a button; by the numbers of the configuration.
    float Value(int control) const;
    bool IsActive() const;
    void Clear() { values.clear(); }

private:
    void Write(int control, bool isAxis, std::string_view name, float value);

    const InputConfiguration& configuration;
    std::vector<float> values;                   ///< by control; missing ones are 0
    std::set<std::string, std::less<>> reported; ///< unknown names
};

} // namespace engine
