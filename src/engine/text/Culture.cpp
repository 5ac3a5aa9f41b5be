/*
 * Formats numbers and prices, sorts names and looks up cultures with the locale data of ICU.
 * Constructing a Culture works out its names and currency; the costly symbols, currency formatter
 * and collator wait in Data until Loaded() is first called by a formatting or comparing method.
 * Number builds a pattern for ByPattern, which lays out the digits of a Decimal itself, while
 * Currency leaves the layout to ICU. Find and ForCurrency search the static list of All(), so
 * their results stay valid while the program runs.
 */
#include "engine/text/Culture.h"

#include <unicode/coll.h>
#include <unicode/decimfmt.h>
#include <unicode/locid.h>
#include <unicode/numberformatter.h>
#include <unicode/ucurr.h>

#include <mutex>

#include "engine/core/PerApp.h"
#include "engine/text/Compare.h"

namespace engine {

/// What is costly to make: loaded at the first use, then only read.
struct Culture::Data {
    std::once_flag once;
    // These hold when ICU gives no decimal format for the locale.
    std::string decimalPoint = ".", groupSeparator = ",", minus = "-";
    int lastGroup = 3, otherGroups = 3; ///< digits; India writes 12,34,567
    icu::number::LocalizedNumberFormatter currency;
    std::unique_ptr<icu::Collator> collator;

    void Load(const std::string& localeId, const std::string& isoCurrency);
};

namespace {

PerApp<const Culture*> current;

std::string Text(const icu::UnicodeString& text) {
    std::string result;
    return text.toUTF8String(result);
}

// Adds the likely script and region, so that short and long names meet: "zh_CN" and "zh_Hans_CN"
// both give "zh_Hans_CN", and "en" gives "en_Latn_US". The locale is taken by value because it is
// changed in place.
std::string FullId(icu::Locale locale) {
    UErrorCode status = U_ZERO_ERROR;
    locale.addLikelySubtags(status);
    return locale.getName();
}

std::string CurrencyOf(const char* localeId) {
    UErrorCode status = U_ZERO_ERROR;
    char16_t code[4] = {};
    const int32_t length = ucurr_forLocale(localeId, code, 4, &status);
    return U_SUCCESS(status) ? Text(icu::UnicodeString(code, length)) : std::string();
}

} // namespace

void Culture::Data::Load(const std::string& localeId, const std::string& isoCurrency) {
    // One status serves the whole row: ICU calls do nothing once it holds an error. Then the
    // format and the collator are null, the default symbols stay and Compare falls back to bytes.
    UErrorCode status = U_ZERO_ERROR;
    icu::Locale locale(localeId.c_str());
    locale.setKeywordValue("numbers", "latn", status); // the game's fonts have no other digits

    const std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createInstance(locale, status));
    if (const auto* decimal = dynamic_cast<const icu::DecimalFormat*>(format.get())) {
        const icu::DecimalFormatSymbols& symbols = *decimal->getDecimalFormatSymbols();
        decimalPoint = Text(symbols.getSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol));
        groupSeparator = Text(symbols.getSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol));
        minus = Text(symbols.getSymbol(icu::DecimalFormatSymbols::kMinusSignSymbol));
        if (decimal->getGroupingSize() > 0) lastGroup = decimal->getGroupingSize();
        // ICU gives 0 when all groups are alike; for "en-IN" the sizes are 3 and 2.
        otherGroups = decimal->getSecondaryGroupingSize() > 0 ? decimal->getSecondaryGroupingSize() : lastGroup;
    }

    currency = icu::number::NumberFormatter::withLocale(locale)
                   .unit(icu::CurrencyUnit(isoCurrency.empty() ? "XXX" : isoCurrency.c_str(), status))
                   .roundingMode(UNUM_ROUND_HALFUP) // in this library: halves away from zero
                   .grouping(UNUM_GROUPING_ON_ALIGNED);
    collator.reset(icu::Collator::createInstance(locale, status));
}

Culture::Culture(const char* localeId) : localeId(localeId), data(std::make_unique<Data>()) {
    const icu::Locale locale(localeId);
    UErrorCode status = U_ZERO_ERROR;
    // Turns "en_US" into "en-US". The culture with an empty id keeps an empty name.
    if (*localeId) name = locale.toLanguageTag<std::string>(status);
    if (*locale.getCountry()) isoCurrency = CurrencyOf(localeId);
    fullId = FullId(locale);
}

// Defined here because the unique_ptr needs the complete Data to delete it.
Culture::~Culture() = default;

const Culture::Data& Culture::Loaded() const {
    // Threads that come during the first load wait for it; afterwards the data is only read, so no
    // lock is needed.
    std::call_once(data->once, [this] { data->Load(localeId, isoCurrency); });
    return *data;
}

const Culture& Culture::Invariant() {
    static const Culture invariant("");
    return invariant;
}

const Culture& Culture::Current() { return *current ? **current : Invariant(); }

// Keeps the address, not a copy: the culture must live as long as it is current.
void Culture::SetCurrent(const Culture& culture) { *current = &culture; }

const std::deque<Culture>& Culture::All() {
    static const std::deque<Culture> all = [] {
        // A Culture can be neither copied nor moved, which a growing vector would need; a deque
        // builds each one in place.
        std::deque<Culture> cultures;
        int32_t count = 0;
        const icu::Locale* locales = icu::Locale::getAvailableLocales(count);
        for (const icu::Locale& locale : std::span(locales, count)) {
            // Languages without a region, such as "en", are left out, and so are special variants.
            if (*locale.getCountry() && !*locale.getVariant()) cultures.emplace_back(locale.getName());
        }
        return cultures;
    }();
    return all;
}

const Culture* Culture::Find(std::string_view name) {
    if (name.empty()) return nullptr;
    // Both sides are compared in the full form, which also evens out letter case.
    const std::string wanted = FullId(icu::Locale(std::string(name).c_str()));
    const auto found = std::ranges::find(All(), wanted, &Culture::fullId);
    return found == All().end() ? nullptr : &*found;
}

const Culture* Culture::ForCurrency(std::string_view isoCode) {
    if (isoCode.empty()) return nullptr; // as the currency of "en-001", English for the whole world
    // Several cultures share most currencies. A currency code starts with the code of its home region, which goes
    // first; the euro has no home and takes the region with the most speakers among the game's languages.
    const std::string home = EqualsIgnoreCase(isoCode, "EUR") ? "DE" : std::string(isoCode.substr(0, 2));
    const Culture* best = nullptr;
    int bestRank = -1;
    for (const Culture& culture : All()) {
        if (!EqualsIgnoreCase(culture.isoCurrency, isoCode)) continue;
        const std::string region = icu::Locale(culture.localeId.c_str()).getCountry();
        // An unknown language with a region expands to the main language there: "und_US" to
        // "en_Latn_US".
        const bool isMainLanguage = culture.fullId == FullId(icu::Locale("und", region.c_str()));
        // Home region counts before main language. For "USD", en-US gets 3, es-US 2 and es-EC 1.
        // Among equals the first in the list stays, as only a higher rank replaces it.
        const int rank = 2 * EqualsIgnoreCase(region, home) + isMainLanguage;
        if (rank > bestRank) best = &culture, bestRank = rank;
    }
    return best;
}

std::string Culture::Number(const Decimal& value, int decimals) const {
    // The pattern built here always passes the check of ByPattern, so there is a value to take.
    // Two decimals give "#,##0.00".
    return *ByPattern(value, decimals > 0 ? "#,##0." + std::string(decimals, '0') : "#,##0");
}

std::string Culture::Currency(const Decimal& value) const {
    UErrorCode status = U_ZERO_ERROR;
    // Passed as text, so the digits don't go through a double. The namespace is spelled out
    // because Culture::Invariant hides the function.
    return Text(Loaded().currency.formatDecimal(engine::Invariant(value), status).toString(status));
}

std::optional<std::string> Culture::ByPattern(const Decimal& value, std::string_view pattern) const {
    if (pattern.find_first_not_of("#0,. ") != std::string_view::npos || std::ranges::count(pattern, '.') > 1 ||
        pattern.find_first_of("#0") == std::string_view::npos) {
        return {};
    }
    if (!value.IsFinite()) return engine::Invariant(value);

    const auto isPlace = [](char c) { return c == '#' || c == '0'; };
    const std::string_view wholePattern = pattern.substr(0, pattern.find('.'));
    // Skips the point; without one the minimum keeps the start within the pattern, as substr
    // throws beyond the end.
    const std::string_view fractionPattern = pattern.substr(std::min(wholePattern.size() + 1, pattern.size()));
    // Rounded before the split, since a carry can lengthen the whole part: 999.96 by "#,##0.0"
    // becomes 1,000.0. It also drops the sign of what rounds to zero, so -0.004 by "0.00" shows no
    // minus.
    const Decimal number = value.Rounded(static_cast<int>(std::ranges::count_if(fractionPattern, isPlace)));
    const Data& symbols = Loaded();
    std::string result = number.IsNegative() ? symbols.minus : "";

    const bool grouped = wholePattern.find(',') != std::string_view::npos;
    const std::string digits = number.Whole();
    std::size_t next = 0; // in digits
    bool hasDigit = false;
    // `following` is how many whole digits come after this one. With groups of 3 and then 2,
    // 1234567 gets separators where 5 and 3 digits follow: 12,34,567.
    const auto write = [&](char digit, int following) {
        result += digit;
        hasDigit = true;
        const int beyond = following - symbols.lastGroup;
        if (grouped && following > 0 && beyond >= 0 && beyond % symbols.otherGroups == 0) {
            result += symbols.groupSeparator;
        }
    };
    int places = static_cast<int>(std::ranges::count_if(wholePattern, isPlace));
    bool needed = false, isFirst = true;
    for (const char c : wholePattern) {
        // A blank between places appears once a digit stands before it: "# ##0" gives "1 234" but
        // "5".
        if (c == ' ' && (hasDigit || isFirst)) result += c;
        if (!isPlace(c)) continue;
        // From the first '0' on, empty places are filled: 7 by "000" gives "007".
        needed = needed || c == '0';
        isFirst = false;
        --places;
        // The first place takes all digits that have no place of their own.
        bool written = false;
        // For 1234567 by "#,##0" the first place writes 1, 2, 3 and 4, and the other three write
        // one digit each.
        while (static_cast<int>(digits.size() - next) > places) {
            write(digits[next], static_cast<int>(digits.size() - next) - 1);
            ++next;
            written = true;
        }
        if (!written && needed) write('0', places);
    }

    std::string fraction = number.Fraction();
    const std::size_t lastNeeded = fractionPattern.find_last_of('0');
    // Places up to the last '0' must be filled: by "0.0#", 2 gives "2.0" and 2.25 stays "2.25".
    // Without a '0' the npos wraps to 0 and none are needed.
    const auto neededPlaces = std::ranges::count_if(fractionPattern.substr(0, lastNeeded + 1), isPlace);
    if (static_cast<std::ptrdiff_t>(fraction.size()) < neededPlaces) fraction.resize(neededPlaces, '0');
    return fraction.empty() ? result : result + symbols.decimalPoint + fraction;
}

int Culture::Compare(std::string_view a, std::string_view b) const {
    UErrorCode status = U_ZERO_ERROR;
    const icu::Collator* collator = Loaded().collator.get();
    return collator ? collator->compareUTF8(a, b, status) : a.compare(b);
}

std::string LanguageCode(const std::string& locale) { return icu::Locale(locale.c_str()).getISO3Language(); }

} // namespace engine
