#include <cstdlib>

#include "engine/storage/BundleFile.h"
#include "engine/text/Digest.h"

/// The input is a bundle file without its digest, which would keep every change out.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    std::string file(reinterpret_cast<const char*>(bytes), size);
    auto digest = engine::Sha256(file);
    file.append(digest.begin(), digest.end());
    auto bundle = engine::BundleFile::Read(file);
    if (bundle && !engine::BundleFile::Read(bundle->Write())) std::abort();
    return 0;
}
