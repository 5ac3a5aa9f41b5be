#pragma once
#include "server/Call.h"

namespace server {

/// Those whom the player of a request has added; they are not asked, and keep lists of their own.
class Friends {
public:
    static constexpr int MOST = 100; ///< added ones, and as many again of a social network

    explicit Friends(Call& call) : call(call) {}

    /// Fails the call for himself, for an unknown or banned player, and when the list is full.
    void Add(std::int64_t account);
    void Remove(std::int64_t account);
    bool Has(int account) const;
    /// Notes who his request says that he is on a social network. No network is asked whether that is true, so it opens
    /// nothing: it brings him his picture and a row on his friends' boards.
    void NoteSocialLink();

    /// He, his friends, and those of the request's fields "social" and "friends" who play; the best first.
    engine::Value::List Board() const;

private:
    std::vector<int> Added() const; ///< a banned one has no row to be removed by, so he takes no room
    std::vector<int> OfSocialNetwork() const;

    Call& call;
};

} // namespace server
