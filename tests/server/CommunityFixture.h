#pragma once
#include <gmock/gmock.h>

#include "ServerFixture.h"

/// A server with several players, who ask it as their games and as their browsers do.
class CommunityFixture : public ServerFixture {
protected:
    using Fields = std::initializer_list<std::pair<std::string, std::string>>;
    struct Member {
        std::string id;
        std::string token;
    };

    /// Of level 12, unless `profile` says otherwise.
    Member Enter(const std::string& name, engine::Value::Table profile = {}) {
        profile["NickName"] = name;
        if (!profile.contains("Experience")) profile["Experience"] = 40'000;
        const server::Account account = server->CreateAccount(profile);
        return {std::to_string(account.id), Begin(account.device)["token"].AsText()};
    }
    engine::Value As(const Member& member, const std::string& path, Fields fields = {}) {
        token = member.token;
        return Ask(path, With(fields));
    }
    /// With fields it posts them.
    server::HttpAnswer Browse(const Member& member, const std::string& path, Fields fields = {}) {
        return server->Answer({fields.size() > 0, path, With(fields).Body(), "", "token=" + member.token});
    }
    server::HttpAnswer Found(const Member& member, const std::string& name, const std::string& slogan = "") {
        return Browse(member, "/public/profile/searchClans", {{"name", name}, {"slogan", slogan}, {"image", "star"}});
    }
};
