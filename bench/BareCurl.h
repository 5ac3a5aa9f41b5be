/*
 * Sends a signed body by HTTP POST through one easy handle, driven by a multi handle, and collects
 * the reply in a string. Both handles live as long as the object, so libcurl can reuse the
 * connection. The buffer is shared by all calls: a returned reference shows its text only until
 * the next Post.
 */
#pragma once
#include <curl/curl.h>

#include <string>

#include "engine/http/Signature.h"

/// The yardstick of our requests: posts to one address over a kept connection, with nothing between it and libcurl.
class BareCurl {
public:
    explicit BareCurl(const std::string& url) {
        curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &reply);
        curl_easy_setopt(
            handle, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t length, void* target) {
                static_cast<std::string*>(target)->append(bytes, length);
                return length;
            });
    }
    // libcurl holds the address of reply, and the destructor frees the handles, so a copy would
    // free them twice.
    BareCurl(const BareCurl&) = delete;
    BareCurl& operator=(const BareCurl&) = delete;
    ~BareCurl() {
        curl_easy_cleanup(handle);
        curl_multi_cleanup(multi);
    }

    /// Signed with "key"; the reply's text.
    const std::string& Post(const std::string& body) {
        reply.clear();
        curl_slist* headers = curl_slist_append(nullptr, ("X-SIGNATURE: " + engine::SignRequest("key", body)).c_str());
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
        // libcurl doesn't copy this text; body must live until the transfer ends.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body.c_str());
        curl_multi_add_handle(multi, handle);
        for (int running = 1; running > 0;) curl_multi_perform(multi, &running);
        curl_multi_remove_handle(multi, handle);
        curl_slist_free_all(headers);
        return reply;
    }

private:
    CURLM* multi = curl_multi_init();
    CURL* handle = curl_easy_init();
    std::string reply;
};
