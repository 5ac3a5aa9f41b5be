# The libraries behind the engine layer, all of them Debian packages.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Boost 1.81 CONFIG REQUIRED COMPONENTS json)
find_package(fmt REQUIRED)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(ICU REQUIRED COMPONENTS uc i18n)
pkg_check_modules(GAME_LIBRARIES REQUIRED IMPORTED_TARGET bullet libenet pugixml sdl2 SDL2_image SDL2_ttf openal vorbisfile sqlite3)

add_library(engine_libraries INTERFACE)
target_compile_definitions(engine_libraries INTERFACE GLM_FORCE_CTOR_INIT)
target_link_libraries(engine_libraries INTERFACE
  Boost::json fmt::fmt CURL::libcurl OpenSSL::Crypto ICU::i18n ICU::uc PkgConfig::GAME_LIBRARIES
  DetourTileCache DetourCrowd Detour Recast GL asound Threads::Threads)
