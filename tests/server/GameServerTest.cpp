/*
 * Talks to a running server over HTTP: who is answered, which faults it stages on demand, who must
 * update, which accounts a device is told of, and which files it hands out. Send gives a Transfer
 * that Finish waits for, which shows codes and headers, while Ask gives just the decoded reply.
 * The content is read and checked at the start, so tests of it change a copy or lay changes over
 * it, and then start anew.
 */
#include <gmock/gmock.h>

#include "engine/text/Digest.h"
#include "server/ServerFixture.h"

using engine::Transfer;
using engine::Value;
using engine::Web;
using server::StagedFault;

namespace {

class GameServerTest : public ServerFixture {
protected:
    Transfer Start() { return Send("/options/load", With({{"SystemInfo", "{}"}})); }
    Transfer StartUnder(const char* misbehaviour) {
        // Parse gives nothing for an unknown name, and value() then throws, so a misspelt fault
        // cannot pass for a server that behaves.
        server->Misbehave(StagedFault::Parse(misbehaviour).value());
        return Finish(Start());
    }
    static Value Body(const Transfer& transfer) { return engine::ReadJson(transfer.Text()).value; }
    bool IsSigned(const Transfer& transfer) {
        // The signature covers the reply's text together with the request's own signature. Use
        // this only for replies that carry the header.
        return *transfer.Headers()->Find("X-SIGNATURE") == engine::SignReply("key", signature, transfer.Text());
    }
};

TEST_F(GameServerTest, AnswersOnlyWhoIsKnown) {
    EXPECT_EQ(Finish(Web::PostBytes(server->Url() + "/options/load", "SystemInfo=1")).Code(), 403);
    EXPECT_EQ(Finish(Send("/no/such/path", {})).Code(), 404);
    // The request is signed as it should be, but its token belongs to nobody. Begin then fetches a
    // real one, and the next request gets as far as its fields.
    token = "guess";
    EXPECT_EQ(Ask("/player/rateGame")["error"].AsInt(), 4001);
    Begin();
    EXPECT_EQ(Ask("/player/changeNickName")["error"].AsInt(), 1000) << "a field is missing";
    // This one is not signed either, yet it gets 413 and not 403: the size is checked before the
    // signature.
    EXPECT_EQ(Finish(Web::PostBytes(server->Url() + "/options/load", std::string(20'000, '&'))).Code(), 413);
}

TEST_F(GameServerTest, MisbehavesOnDemand) {
    EXPECT_EQ(StartUnder("BadGateway").Error(), "502 Bad Gateway");
    const Transfer closed = StartUnder("Unavailable=Closed until noon");
    EXPECT_EQ(closed.Code(), 503);
    EXPECT_EQ(Body(closed), Value(Value::Table{{"status", 0}, {"error", 1503}, {"message", "Closed until noon"}}));
    const Transfer cut = StartUnder("CutJson");
    // The signature is made over the text as it was cut, so the reply passes that check and fails
    // only when its JSON is read.
    EXPECT_TRUE(IsSigned(cut));
    EXPECT_TRUE(Body(cut).IsNone());
    EXPECT_FALSE(IsSigned(StartUnder("WrongSignature")));
    EXPECT_EQ(Body(StartUnder("ErrorCode=4003"))["error"].AsInt(), 4003);
    EXPECT_EQ(Body(StartUnder("banned"))["error"].AsInt(), 4000);
    EXPECT_EQ(Body(StartUnder("ForcedUpdate"))["version"]["important"].AsInt(), 1);
    EXPECT_EQ(Body(StartUnder("Late=0.01"))["status"].AsInt(), 1);
    EXPECT_EQ(Body(StartUnder("None"))["status"].AsInt(), 1);
    EXPECT_FALSE(StagedFault::Parse("Nonsense"));

    // A fault with a path strikes there alone. Loading is answered as usual, while the save is
    // still without a reply when Finish gives up after 0.05.
    server->Misbehave({.kind = StagedFault::Kind::Silent, .path = "/player/save"});
    EXPECT_EQ(Finish(Start()).Code(), 200);
    EXPECT_FALSE(Finish(Send("/player/save", {}), 0.05).Done());
}

TEST_F(GameServerTest, OnlyOlderGamesMustBeUpdated) {
    const std::string changed = folder + "/content";
    std::filesystem::copy(contentFolder, changed, std::filesystem::copy_options::recursive);
    std::string options = engine::Folder(changed).Read("options.json").value();
    // Both of the replaced texts are 14 characters long. If one of them were not in the file, find
    // would return npos and replace would throw, so the test cannot go on with unchanged options.
    options.replace(options.find(R"("version": "0")"), 14, R"("version": "1.10.0")");
    options.replace(options.find(R"("important": 0)"), 14, R"("important": 1)");
    ASSERT_TRUE(engine::Folder(changed).Write("options.json", options));
    // Restart reads the content from this folder, so it has to be set first.
    contentFolder = changed;
    Restart();
    const std::string format = std::to_string(rules::CONTENT_FORMAT);
    const auto news = [&](const std::string& version, const std::string& contentFormat) {
        return Ask("/options/load",
                   With({{"SystemInfo", "{}"}, {"version", version}, {"contentFormat", contentFormat}}))["version"];
    };
    // Versions are compared number by number: 1.9.2 is older than 1.10.0 because 9 < 10, though as
    // text it would come later. A game that sends no version counts as old.
    for (const auto& [version, mustUpdate] : {std::pair("1.9.2", 1), {"", 1}, {"1.10.0", 0}, {"2.0", 0}}) {
        EXPECT_EQ(news(version, format)["important"].AsInt(), mustUpdate) << version;
        EXPECT_EQ(news(version, format)["version"].AsText(), mustUpdate == 1 ? "1.10.0" : "0") << version;
    }
    // The version is the newest here, but a lower or missing content format forces the update all
    // the same.
    for (const std::string& older : {std::string(), std::to_string(rules::CONTENT_FORMAT - 1)})
        EXPECT_EQ(news("1.10.0", older)["important"].AsInt(), 1) << "its code lacks what the pages need";
}

TEST_F(GameServerTest, ADeviceHearsOfThePlayersThatItMayBe) {
    using server::Call;
    // Boris has neither fought nor registered in any row. If Anna has done either, she alone is
    // named. If not, or if she is banned or shut out, a device without an account hears of both,
    // and a device that has its own account hears of nobody.
    const struct {
        const char* what;
        int experience;
        std::function<void(Call&)> deed;
        const char *unknown, *newcomers; ///< whom that device is told of
    } cases[] = {
        {"not fought", 0, [](Call&) {}, "Anna Boris ", ""},
        {"fought", 1, [](Call&) {}, "Anna ", "Anna "},
        {"registered", 0, [](Call& call) { call.account.email = "anna@example.com"; }, "Anna ", "Anna "},
        {"banned", 1, [](Call& call) { call.account.isBanned = true; }, "Anna Boris ", ""},
        {"shut out", 1, [](Call& call) { call.accounts.ShutOutOtherDevices(call.account, ""); }, "Anna Boris ", ""},
    };
    for (const auto& [what, experience, deed, unknown, newcomers] : cases) {
        SCOPED_TRACE(what);
        const auto anna = server->CreateAccount({{"NickName", "Anna"}, {"Experience", experience}}),
                   boris = server->CreateAccount({{"NickName", "Boris"}});
        server->ActFor(anna.id, deed);
        Value::List known;
        // The device sends only the first four hex digits of each hash. These 16 bits are enough
        // to find candidates but do not give the device's key away.
        for (const auto& account : {anna, boris}) known.emplace_back(engine::Sha256Hex(account.device).substr(0, 4));
        const auto hearsOf = [&](const std::string& device) {
            const Value reply =
                Ask("/options/load", With({{"SystemInfo", "{}"}, {"known", WriteJson(known)}, {"device", device}}));
            // Comparing the two truths with NE demands that exactly one of them holds, so a reply
            // with both or with neither fails.
            EXPECT_NE(reply["proofs"].IsList(), reply["options"].IsTable()) << "either the question or the start";
            std::string names;
            for (const auto& [proof, name] : reply["names"].AsTable()) names += name.AsText() + " ";
            return names;
        };
        EXPECT_EQ(hearsOf(""), unknown);
        EXPECT_EQ(hearsOf(server->CreateAccount({}).device), newcomers);
    }
}

TEST_F(GameServerTest, AMisspeltFieldThatNoGameCanDoWithoutStopsTheStart) {
    const std::string changed = folder + "/content";
    for (const auto& [file, field] : {std::pair("options.json", R"("baseSpeed")"),
                                      {"options.json", R"("price": { "value": 0)"},
                                      {"options.json", R"("rules")"},
                                      {"new_profile.json", R"("Silver")"},
                                      {"new_profile.json", R"("CurrentTank")"}}) {
        std::filesystem::copy(contentFolder, changed, std::filesystem::copy_options::recursive);
        engine::Folder content(changed);
        std::string text = content.Read(file).value();
        // The x goes behind the quote and the first letter, so "baseSpeed" becomes "bxaseSpeed".
        // The file stays valid JSON, and the field is simply missing.
        content.Write(file, text.insert(text.find(field) + 2, "x"));
        // Takes the field's text up to its second quote: from "price": { "value": 0 only "price"
        // is left, which the error message has to name.
        const std::string name(field, std::string_view(field).find('"', 1) + 1);
        EXPECT_THAT([&] { server::ServerContent(changed, {}); },
                    testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(name)));
        // The next round copies into the same folder, and copy fails on files that exist already.
        std::filesystem::remove_all(changed);
    }
}

TEST_F(GameServerTest, APriceInNeitherGoldNorSilverStopsTheStart) {
    const auto startWith = [&](const char* currency) {
        const Value price = Value::Table{{"changeNickPrice", Value::Table{{"value", 8}, {"currency", currency}}}};
        Restart(Value::Table{{"GameData", price}});
    };
    // The content writes its currencies in small letters elsewhere, so a capital one is accepted
    // as well, while an unknown word is reported with the path of its field.
    EXPECT_NO_THROW(startWith("Silver"));
    EXPECT_THAT([&] { startWith("glod"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("GameData/changeNickPrice")));
}

TEST_F(GameServerTest, ServesFilesOfItsFoldersOnly) {
    engine::Folder(folder).Write("bundles/Android/common/localization", "bundle");
    const auto get = [&](const char* path) { return Finish(Web::Get(server->Url() + path)); };
    // The two parts after /assets are passed over and the query is ignored. The rest is looked up
    // in the folder of bundles.
    EXPECT_EQ(get("/assets/gathmor/1.0/Android/common/localization?=7F").Text(), "bundle");
    EXPECT_EQ(get("/assets/gathmor/1.0/Android/other").Code(), 404);
    EXPECT_EQ(get("/assets").Code(), 404);
    // The dots are percent-encoded, so a check of the raw path would miss them. After decoding
    // they must not lead up out of the folder.
    EXPECT_EQ(get("/assets/a/b/%2e%2e/1.json").Code(), 404);
    EXPECT_GT(Body(get("/translations/1/client.en.json")).Size(), 0);
    // A language without a file gets an empty table and not a 404.
    EXPECT_EQ(get("/translations/1/client.xx.json").Text(), "{}");
    EXPECT_EQ(Body(get("/realtime/region"))["region"].AsText(), "local");
}

} // namespace
