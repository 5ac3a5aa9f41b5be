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
    R"(CREATE TABLE replies (
        session TEXT NOT NULL,
        number  INTEGER NOT NULL,
        account INTEGER NOT NULL,
        request TEXT NOT NULL, -- its digest
        reply   TEXT NOT NULL,
        PRIMARY KEY (session, number)
    ))",   "CREATE INDEX repliesByAccount ON replies (account)",
    R"(CREATE TABLE purchases (
        id         TEXT PRIMARY KEY, -- of the store's transaction
        account    INTEGER NOT NULL,
        product    TEXT NOT NULL,
        boughtAt   INTEGER NOT NULL,
        isCredited INTEGER NOT NULL DEFAULT 0
    ))", "CREATE INDEX purchasesByAccount ON purchases (account)",
    R"(CREATE TABLE feedback (
        id      INTEGER PRIMARY KEY,
        account INTEGER NOT NULL,
        time    INTEGER NOT NULL,
        email   TEXT NOT NULL,
        message TEXT NOT NULL
    ))",
};

} // namespace server
