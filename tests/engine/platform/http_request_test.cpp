#include "engine/platform/HttpRequest.h"

#include <gtest/gtest.h>

#include "tests/Loopback.h"

using engine::HttpRequest;

namespace {

HttpRequest::Answer Ask(const HttpRequest::Question& question) {
  HttpRequest request(question);
  while (!request.IsDone()) usleep(200);
  return request.Result();
}

std::string Repeat(const std::string& question) {
  return HttpAnswer(question, "201 Created\r\nSignature: abc");
}

}  // namespace

TEST(HttpRequest, SendsFormsAndHeadersAndReadsTheAnswer) {
  const Loopback server(Loopback::Kind::Http, &Repeat);
  const std::string url = server.Url() + "?a=1";
  const struct {
    HttpRequest::Question question;
    std::vector<const char*> parts;
  } cases[] = {
      {{.url = url}, {"GET /time?a=1 "}},
      {{.url = url, .headers = {{"Authorization", "Token x"}}}, {"GET ", "\r\nAuthorization: Token x\r\n"}},
      {{.url = url, .fields = {{"q", "a+b&c=ü"}, {"s", ""}}},
       {"POST /time?a=1 ", "application/x-www-form-urlencoded", "\r\n\r\nq=a%2Bb%26c%3D%C3%BC&s="}},
      {{.url = url, .fields = {{"data", std::string("\0\r\n\xFF", 4), true}, {"q", "a+b"}}},
       {"POST ", "multipart/form-data", "name=\"data\"; filename=\"data\"", "name=\"q\"\r\n\r\na+b\r\n"}}};
  for (const auto& one : cases) {
    const HttpRequest::Answer answer = Ask(one.question);
    EXPECT_EQ(answer.error, "");
    EXPECT_EQ(answer.status, 201);
    EXPECT_EQ(answer.Header("signature"), "abc");
    EXPECT_EQ(answer.Header("sign"), "");
    for (const char* part : one.parts) EXPECT_NE(answer.body.find(part), answer.body.npos) << answer.body;
    const auto& fields = one.question.fields;
    if (!fields.empty()) {
      EXPECT_EQ(answer.body.find(fields[0].value) != answer.body.npos, fields[0].isFile);
    }
  }
}

TEST(HttpRequest, AsksThisMachineItself) {
  const Loopback server(Loopback::Kind::Http, "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
  const Loopback proxy(Loopback::Kind::Http, "HTTP/1.1 500 No\r\nContent-Length: 0\r\n\r\n");
  setenv("http_proxy", proxy.Url().c_str(), 1);
  EXPECT_EQ(Ask({.url = server.Url()}).status, 200);
  EXPECT_EQ(Ask({.url = "http://timbrex.invalid/"}).status, 500) << "others are asked by the proxy";
  unsetenv("http_proxy");
}

TEST(HttpRequest, GivesUpWhenItsTimeIsOver) {
  const Loopback server(Loopback::Kind::Silent, "");
  const HttpRequest::Answer answer = Ask({.url = server.Url(), .timeout = 0.05});
  EXPECT_NE(answer.error, "");
  EXPECT_EQ(answer.body, "");
}
