/*
 * Looks up typed values in a parsed JSON tree by slash-separated paths. Groups work as a movable
 * starting point: BeginGroup and EndGroup change the list of pieces in prefix, then Root walks
 * them from the document down and the result is kept in root. The typed getters go through Find,
 * which starts at root, and most of them hand the found node to a converter from JsonNumbers.
 * Because root points into data, it has to be worked out again whenever data or prefix changes.
 */
#include "game/core/json/JsonPrefs.h"

#include "engine/core/Log.h"
#include "engine/text/Redact.h"
#include "engine/value/Json.h"
#include "game/core/json/JsonNumbers.h"

namespace game {

using namespace engine;

using engine::Log;
using Node = engine::Value;

namespace {

// Value returns a reference even for a missing key, so the empty node it refers to must outlive
// the call.
const Node NONE{};

/// The pieces between slashes; empty ones don't count.
template <class Function>
bool ForEachPiece(std::string_view path, Function function) {
    // "a//b/" calls the function with "a" and then "b". A function that returns false ends the
    // walk early.
    while (!path.empty()) {
        const auto slash = path.find('/');
        const std::string_view piece = path.substr(0, slash);
        if (!piece.empty() && !function(piece)) return false;
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    }
    return true;
}

// One step down: by name in a table, by position in a list, so "items/0/id" reads the id of the
// first item. Plain values have nothing below them and give null.
const Node* Child(const Node& node, std::string_view piece) {
    if (node.IsTable()) {
        const Node::Table& table = node.AsTable();
        const auto entry = table.find(piece);
        return entry == table.end() ? nullptr : &entry->second;
    }
    if (!node.IsList()) return nullptr;
    const auto index = ParseInteger(piece);
    const Node::List& list = node.AsList();
    // Text that is no number, a negative index and one past the end all count as missing.
    return index && *index >= 0 && *index < std::ssize(list) ? &list[static_cast<std::size_t>(*index)] : nullptr;
}

// Stops at the first piece that is missing. A null start stays null, and a path of slashes alone
// gives the start node itself.
const Node* Walk(const Node* node, std::string_view path) {
    ForEachPiece(path, [&](std::string_view piece) {
        node = node ? Child(*node, piece) : nullptr;
        return node != nullptr;
    });
    return node;
}

// Picks either the tables and lists or the plain values, JSON nulls among the latter. List items
// are named by their index, which Child accepts as a piece.
std::vector<std::string> Children(const Node* node, bool containers) {
    std::vector<std::string> names;
    const auto add = [&](std::string name, const Node& child) {
        if ((child.IsTable() || child.IsList()) == containers) names.push_back(std::move(name));
    };
    if (!node) return names;
    for (const auto& [name, child] : node->AsTable()) add(name, child);
    const Node::List& list = node->AsList();
    for (std::size_t i = 0; i < list.size(); ++i) add(std::to_string(i), list[i]);
    return names;
}

} // namespace

JsonPrefs::JsonPrefs(std::string_view json) {
    engine::Json read = engine::ReadJson(json);
    if (!read.Ok()) Log::Error("JsonPrefs: Can't deserialize JSON data, error: {}", read.error);
    // The value is moved into the existing member, so root, which already points at data, stays
    // right.
    data = std::move(read.value);
    if (data.IsNone()) Log::Warning("JsonPrefs: Deserialized data is null, {}", engine::Redact(json));
}

std::string JsonPrefs::ToString() const { return engine::WriteJson(data); }

// Null as soon as one piece is missing. The prefix is kept even then, so leaving the missing group
// leads back to one that exists.
const Node* JsonPrefs::Root() const {
    const Node* node = &data;
    for (const std::string& piece : prefix) {
        node = Child(*node, piece);
        if (!node) return nullptr;
    }
    return node;
}

std::vector<std::string> JsonPrefs::ChildGroups() const { return Children(root, true); }
std::vector<std::string> JsonPrefs::ChildKeys() const { return Children(root, false); }

void JsonPrefs::BeginGroup(std::string_view path) {
    if (path.empty()) {
        Log::Error("JsonPrefs: Can't read empty or null key!");
        return;
    }
    // The path continues from the current group. A group that doesn't exist is entered without an
    // error, and lookups in it find nothing.
    ForEachPiece(path, [&](std::string_view piece) {
        prefix.emplace_back(piece);
        return true;
    });
    root = Root();
}

void JsonPrefs::EndGroup() {
    if (prefix.empty()) return;
    // Takes off one piece, not one BeginGroup call: after BeginGroup("a/b") the first call leads
    // to "a", the second to the root.
    prefix.pop_back();
    root = Root();
}

const Node* JsonPrefs::Find(std::string_view key) const {
    if (key.empty()) {
        Log::Error("JsonPrefs: Can't read empty or null key!");
        return nullptr;
    }
    return Walk(root, key);
}

bool JsonPrefs::Contains(std::string_view key) const { return Find(key) != nullptr; }

// A missing key and a JSON null look alike here; Contains tells them apart. The reference points
// into this object's document.
const Node& JsonPrefs::Value(std::string_view key) const {
    const Node* node = Find(key);
    return node ? *node : NONE;
}

Node JsonPrefs::Value(std::string_view key, Node otherwise) const {
    const Node* node = Find(key);
    return node ? *node : std::move(otherwise);
}

const Node::List* JsonPrefs::ValueObjectList(std::string_view key, const List* otherwise) const {
    const Node& node = Value(key);
    return node.IsList() ? &node.AsList() : otherwise;
}

const Node::Table* JsonPrefs::ValueObjectDict(std::string_view key, const Table* otherwise) const {
    const Node& node = Value(key);
    return node.IsTable() ? &node.AsTable() : otherwise;
}

namespace {
/// A missing value gives the default, a JSON null the type's zero.
template <class T, class Convert>
T Read(const Node* node, T otherwise, Convert convert) {
    if (!node) return otherwise;
    if (node->IsNone()) return T{};
    const auto converted = convert(*node);
    // A value that can't be converted counts as missing: with 5 as the default, "abc" read as an
    // int gives 5, while a null gives 0.
    return converted ? static_cast<T>(*converted) : otherwise;
}
} // namespace

bool JsonPrefs::ValueBool(std::string_view key, bool otherwise) const { return Read(Find(key), otherwise, ToBool); }
int JsonPrefs::ValueInt(std::string_view key, int otherwise) const { return Read(Find(key), otherwise, ToInt); }
std::int64_t JsonPrefs::ValueLong(std::string_view key, std::int64_t otherwise) const {
    return Read(Find(key), otherwise, ToInteger);
}
float JsonPrefs::ValueFloat(std::string_view key, float otherwise) const { return Read(Find(key), otherwise, ToReal); }

double JsonPrefs::ValueDouble(std::string_view key, double otherwise) const {
    return Read(Find(key), otherwise, [](const Node& node) {
        const auto number = ToReal(node);
        // Text that ToReal accepts is final. The second try, with commas turned into points, is
        // only for text it refused.
        if (number || !node.IsText()) return number;
        std::string text = node.AsText();
        std::replace(text.begin(), text.end(), ',', '.');
        return ParseReal(text);
    });
}

std::string JsonPrefs::ValueString(std::string_view key, std::string_view otherwise) const {
    const Node* node = Find(key);
    // Unlike the number getters, a value that has no text, such as an object, gives an empty
    // string and not the default.
    return node ? ToText(*node).value_or(std::string()) : std::string(otherwise);
}

std::optional<Price> JsonPrefs::ValuePrice(std::string_view key) const {
    const Node& node = Value(key);
    if (!node.IsTable()) return std::nullopt;
    // The node becomes a document of its own, so the keys below are read relative to it and the
    // current group plays no part.
    const JsonPrefs price(node);
    const auto currency =
        engine::ParseEnum<PriceCurrency>(price.ValueString("currency"), {.anyCase = true, .numbers = true});
    // An unreadable currency is an empty optional, which differs from both values and leaves here
    // too, so the dereference below has a value. A missing amount is no obstacle and gives 0.
    if (currency != PriceCurrency::Silver && currency != PriceCurrency::Gold) return std::nullopt;
    return Price{price.ValueInt("value"), *currency};
}

} // namespace game
