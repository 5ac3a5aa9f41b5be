#pragma once

namespace server {

/// The steps by which the database grew. A file remembers how many it has had, so a step that was shipped never
/// changes: add another. Columns are for what is searched; all else of a player is JSON.
inline constexpr const char* SCHEMA[] = {
    // A later step replaces this table, when `devices` comes.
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
    ))",
    "CREATE INDEX repliesByAccount ON replies (account)",
    R"(CREATE TABLE purchases (
        id         TEXT PRIMARY KEY, -- of the store's transaction
        account    INTEGER NOT NULL,
        product    TEXT NOT NULL,
        boughtAt   INTEGER NOT NULL,
        isCredited INTEGER NOT NULL DEFAULT 0
    ))",
    "CREATE INDEX purchasesByAccount ON purchases (account)",
    R"(CREATE TABLE feedback (
        id      INTEGER PRIMARY KEY,
        account INTEGER NOT NULL,
        time    INTEGER NOT NULL,
        email   TEXT NOT NULL,
        message TEXT NOT NULL
    ))",
    R"(CREATE TABLE clans (
        id        INTEGER PRIMARY KEY AUTOINCREMENT,
        name      TEXT NOT NULL,
        lowerName TEXT NOT NULL UNIQUE, -- NOCASE knows only Latin letters
        slogan    TEXT NOT NULL,
        image     TEXT NOT NULL,
        commander INTEGER NOT NULL
    ))",
    R"(CREATE TABLE clanMembers (
        account  INTEGER PRIMARY KEY,
        clan     INTEGER NOT NULL REFERENCES clans (id),
        joinedAt INTEGER NOT NULL
    ))",
    "CREATE INDEX clanMembersByClan ON clanMembers (clan)",
    R"(CREATE TABLE clanRequests (
        id      INTEGER PRIMARY KEY AUTOINCREMENT,
        clan    INTEGER NOT NULL REFERENCES clans (id) ON DELETE CASCADE,
        account INTEGER NOT NULL,
        time    INTEGER NOT NULL,
        UNIQUE (clan, account)
    ))",
    "CREATE INDEX clanRequestsByAccount ON clanRequests (account)",
    R"(CREATE TABLE chatMessages (
        id          INTEGER PRIMARY KEY AUTOINCREMENT,
        room        TEXT NOT NULL, -- "country/de", "clan/7"
        account     INTEGER NOT NULL,
        time        INTEGER NOT NULL,
        message     TEXT NOT NULL,
        isModerator INTEGER NOT NULL
    ))",
    "CREATE INDEX chatMessagesByRoom ON chatMessages (room, id)",
    R"(CREATE TABLE chatBans (
        account   INTEGER PRIMARY KEY,
        until     INTEGER NOT NULL,
        moderator INTEGER NOT NULL
    ))",
    R"(CREATE TABLE chatComplaints (
        target  INTEGER NOT NULL,
        account INTEGER NOT NULL,
        time    INTEGER NOT NULL,
        PRIMARY KEY (target, account)
    ))",
    R"(CREATE TABLE chatBlacklist (
        account INTEGER NOT NULL,
        unheard INTEGER NOT NULL,
        PRIMARY KEY (account, unheard)
    ))",
    R"(CREATE TABLE newPasswords (
        account  INTEGER PRIMARY KEY,
        password TEXT NOT NULL, -- its digest
        until    INTEGER NOT NULL
    ))",
    R"(CREATE TABLE standings (
        board   INTEGER NOT NULL, -- see Standings
        entrant INTEGER NOT NULL, -- an account or a clan
        rank    INTEGER NOT NULL,
        PRIMARY KEY (board, entrant)
    ) WITHOUT ROWID)",
    "CREATE INDEX standingsByRank ON standings (board, rank)",
    R"(CREATE TABLE rankGroups (
        board  INTEGER NOT NULL,
        level  INTEGER NOT NULL, -- the last bits, in which its ranks differ
        prefix INTEGER NOT NULL, -- the others
        size   INTEGER NOT NULL,
        PRIMARY KEY (board, level, prefix)
    ) WITHOUT ROWID)",
    R"(CREATE TABLE weeklyAwards ( -- won, and not paid yet
        account INTEGER NOT NULL,
        area    TEXT NOT NULL,
        award   TEXT NOT NULL
    ))",
    "CREATE INDEX weeklyAwardsByAccount ON weeklyAwards (account)",
    R"(CREATE TABLE friends (
        account INTEGER NOT NULL,
        friend  INTEGER NOT NULL,
        PRIMARY KEY (account, friend)
    ))",
    R"(CREATE TABLE socialLinks (
        account INTEGER PRIMARY KEY,
        network TEXT NOT NULL,
        uid     TEXT NOT NULL
    ))",
    "CREATE INDEX socialLinksByUid ON socialLinks (network, uid)",
    R"(CREATE TABLE screenshots (
        account INTEGER PRIMARY KEY,
        name    TEXT NOT NULL UNIQUE,
        image   TEXT NOT NULL -- a JPEG as Base64
    ))",
    // The id of a device opens its account, so it is kept as a digest. A unique column goes only with its table.
    R"(CREATE TABLE devices (
        digest  TEXT PRIMARY KEY,
        account INTEGER NOT NULL
    ) WITHOUT ROWID;
    CREATE INDEX devicesByAccount ON devices (account);
    INSERT INTO devices SELECT sha256(device), id FROM accounts;
    ALTER TABLE accounts RENAME TO formerAccounts;
    CREATE TABLE accounts (
        id         INTEGER PRIMARY KEY AUTOINCREMENT, -- never given out again
        sessionKey TEXT UNIQUE,
        email      TEXT UNIQUE COLLATE NOCASE,
        password   TEXT NOT NULL DEFAULT '',
        isBanned   INTEGER NOT NULL DEFAULT 0,
        timestamp  INTEGER NOT NULL DEFAULT 0,
        profile    TEXT NOT NULL DEFAULT '{}',
        battle     TEXT NOT NULL DEFAULT '{}'
    );
    INSERT INTO accounts SELECT id, sessionKey, email, password, isBanned, timestamp, profile, battle FROM formerAccounts;
    DROP TABLE formerAccounts)",
    "ALTER TABLE purchases ADD COLUMN goods TEXT", // as the player was shown them
    R"(CREATE TABLE cardAmounts ( -- all that the bank's cards have ever promised
        product TEXT NOT NULL,
        amount  INTEGER NOT NULL,
        PRIMARY KEY (product, amount)
    ) WITHOUT ROWID)",
    "CREATE INDEX feedbackByAccount ON feedback (account)",
    "CREATE INDEX chatMessagesByAccount ON chatMessages (account, time)",
    // A new password ends what the other devices open. They stay, so that their player can be told.
    "ALTER TABLE devices ADD COLUMN isShutOut INTEGER NOT NULL DEFAULT 0",
};

} // namespace server
