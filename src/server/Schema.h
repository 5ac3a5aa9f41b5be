#pragma once

namespace server {

/// The steps by which the database grew. A file remembers how many it has had, so a step that was shipped never
/// changes: add another. Columns are for what is searched; all else of a player is JSON.
inline constexpr const char* SCHEMA[] = {
    R"(CREATE TABLE accounts (
        id         INTEGER PRIMARY KEY AUTOINCREMENT, -- never given out again
        device     TEXT NOT NULL UNIQUE,
        sessionKey TEXT UNIQUE,
        email      TEXT UNIQUE COLLATE NOCASE,
        password   TEXT NOT NULL DEFAULT '',
        isBanned   INTEGER NOT NULL DEFAULT 0,
        timestamp  INTEGER NOT NULL DEFAULT 0,
        profile    TEXT NOT NULL DEFAULT '{}',
        battle     TEXT NOT NULL DEFAULT '{}'
    ))",
};

} // namespace server
