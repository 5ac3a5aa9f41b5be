#pragma once
#include <boost/describe/class.hpp>
#include <string>
#include <vector>

namespace engine {

/// What the player's device is. The defaults are a common phone; a settings file or a test sets others.
struct DeviceFacts {
    std::string platform = "Android"; ///< also names the folder of its bundles
    bool isHandheld = true;
    bool hasTouch = true;
    std::string model = "Phone";
    int memory = 4096; ///< MB
    std::string processor = "ARM64";
    int processorCount = 8;
    int processorFrequency = 2400; ///< MHz
    std::string graphicsDevice = "OpenGL 3.3";
    std::string graphicsDeviceType = "OpenGLCore";
    int graphicsMemory = 1024; ///< MB
    int graphicsShaderLevel = 45;
    std::string operatingSystem = "Android 13";
    bool supportsInstancing = true; ///< not read

    std::string packageName = "com.gathmor.game";
    std::string version = "1.0.0";
    std::string productName = "Gathmor";
    bool isDevelopmentBuild = false;

    std::string locale = "en-US";     ///< the player's language and region
    std::string language = "English"; ///< by its English name; for a locale whose language the game lacks

    std::vector<std::string> installedPackages;

    BOOST_DESCRIBE_CLASS(DeviceFacts, (),
                         (platform, isHandheld, hasTouch, model, memory, processor, processorCount, processorFrequency,
                          graphicsDevice, graphicsDeviceType, graphicsMemory, graphicsShaderLevel, operatingSystem,
                          supportsInstancing, packageName, version, productName, isDevelopmentBuild, locale, language,
                          installedPackages),
                         (), ())
};

} // namespace engine
