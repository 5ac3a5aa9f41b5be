/*
 * Changes the case of UTF-8 text with ICU, by the rules of the culture's locale: in Turkish "i"
 * becomes "İ".
 */
#include "engine/text/Case.h"

#include <unicode/bytestream.h>
#include <unicode/casemap.h>

namespace engine {

namespace {

using Mapping = void(const char*, uint32_t, icu::StringPiece, icu::ByteSink&, icu::Edits*, UErrorCode&);

// The sink appends to the result while the mapping runs, so after an error the partial result is
// dropped and the text comes back unchanged.
std::string Map(Mapping* mapping, std::string_view text, const Culture& culture) {
    std::string result;
    icu::StringByteSink<std::string> sink(&result);
    UErrorCode status = U_ZERO_ERROR;
    mapping(culture.LocaleId().c_str(), 0, text, sink, nullptr, status);
    return U_SUCCESS(status) ? result : std::string(text);
}

} // namespace

std::string Upper(std::string_view text, const Culture& culture) {
    return Map(icu::CaseMap::utf8ToUpper, text, culture);
}

std::string Lower(std::string_view text, const Culture& culture) {
    return Map(icu::CaseMap::utf8ToLower, text, culture);
}

} // namespace engine
