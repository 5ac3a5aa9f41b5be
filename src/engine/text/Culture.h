#pragma once
#include "engine/text/Decimal.h"

#include <deque>
#include <memory>
#include <optional>
#include <string_view>

namespace engine {

/// How the people of one language and region write numbers and prices, and how they sort names.
class Culture {
public:
    static const Culture& Invariant(); ///< "1,234.5": the same everywhere
    static const Culture& Current();   ///< of the game's language; the invariant one until it is set
    static void SetCurrent(const Culture& culture);
    static const std::deque<Culture>& All();
    static const Culture* Find(std::string_view name);           ///< "en-US", in any letter case; none when unknown
    static const Culture* ForCurrency(std::string_view isoCode); ///< "rub" gives ru-RU; none when unknown

    explicit Culture(const char* localeId);
    ~Culture();

    const std::string& Name() const { return name; }
    const std::string& IsoCurrency() const { return isoCurrency; }
    const std::string& LocaleId() const { return localeId; } ///< the name in the locale library

    std::string Number(const Decimal& value, int decimals = 0) const; ///< in groups, halves rounded away from zero
    std::string Currency(const Decimal& value) const;                 ///< with the sign of the culture's own currency

    /// By a pattern of '#' (digit, if there is one), '0' (digit always), '.', ',' (groups) and blanks between digits;
    /// none for any other pattern.
    std::optional<std::string> ByPattern(const Decimal& value, std::string_view pattern) const;

    int Compare(std::string_view a, std::string_view b) const; ///< below 0, 0 or above 0

private:
    struct Data;
    const Data& Loaded() const;

    std::string localeId, name, isoCurrency;
    std::string fullId; ///< language, script and region, so that "zh-CN" finds "zh-Hans-CN"
    std::unique_ptr<Data> data;
};

/// The language of a locale in the three letters of ISO 639: "rus" for "ru-RU". Empty when unknown.
std::string LanguageCode(const std::string& locale);

} // namespace engine
