/*
 * Adds header lines one by one and checks the status and the fields that can be read back.
 */
#include "engine/http/HttpHeaders.h"

#include <gtest/gtest.h>

using engine::HttpHeaders;

TEST(HttpHeadersTest, ReadsStatusLines) {
    const struct {
        const char* line;
        int code;
        const char* codeAndReason;
    } cases[] = {
        {"HTTP/1.1 200 OK\r\n", 200, "200 OK"},
        {"HTTP/1.1 404 Not Found", 404, "404 Not Found"},
        {"HTTP/1.1 503", 503, "503"},
        {"HTTP/1.1 20x OK", 0, "20x OK"},
        {"HTTP/1.1 -5 OK", 0, "-5 OK"},
        {"HTTP/1.1 99999999999 OK", 0, "99999999999 OK"},
        {"HTTP/1.1", 0, "0"},
    };
    // A code that is no plain number, or too large for one, reads as 0, while the text after the
    // version is kept as it came.
    for (const auto& one : cases) {
        SCOPED_TRACE(one.line);
        HttpHeaders headers;
        headers.AddLine(one.line);
        EXPECT_EQ(headers.Code(), one.code);
        EXPECT_EQ(headers.CodeAndReason(), one.codeAndReason);
    }
}

TEST(HttpHeadersTest, FindsFieldsOfTheLastAnswer) {
    HttpHeaders headers;
    // The second status line begins a new answer and drops "Early". "HTTP/9.9: a field" stands
    // among the fields and does not. A field named "Status" cannot replace the real status line,
    // and repeated names are joined in order.
    for (const char* line : {"HTTP/1.1 100 Continue", "Early: 1", "", "HTTP/1.1 200 OK", "Status: 404 forged",
                             "X-Signature:  ab:c \r\n", "Via: one", "HTTP/9.9: a field", "via:two", "no field", ""})
        headers.AddLine(line);
    EXPECT_EQ(headers.Code(), 200);
    EXPECT_EQ(*headers.Find("STATUS"), "HTTP/1.1 200 OK");
    EXPECT_EQ(*headers.Find("X-SIGNATURE"), "ab:c");
    EXPECT_EQ(*headers.Find("VIA"), "one, two");
    EXPECT_FALSE(headers.Find("Early"));
    EXPECT_FALSE(headers.Find("NULL"));
}
