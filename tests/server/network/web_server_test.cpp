#include "server/network/WebServer.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include <thread>

#include "tests/TestRuntime.h"
#include "tests/server/network/TestClient.h"

using Corvane::Server::Fields, Corvane::Server::WebServer;

namespace {

WebServer::Route Echo(const char* path, std::size_t largest, bool waits) {
  const auto answer = [](const WebServer::Question& question) {
    std::string all = question.authorization;
    for (const auto& [name, value] : question.fields) all += "|" + name + "=" + value;
    return WebServer::Answer{.body = all, .signature = "signed"};
  };
  return {.path = path, .answer = answer, .isPost = largest > 0, .largest = largest, .waits = waits};
}

std::string Post(const std::string& path, const std::string& body, const std::string& head = {}) {
  return "POST " + path + " HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + head +
         "\r\n" + body;
}

/// A key and a certificate for it, in one file.
std::string MakeCertificate(const std::filesystem::path& folder) {
  const std::string name = folder / "certificate.pem";
  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), &EVP_PKEY_free);
  const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), &X509_free);
  X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
  X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
  X509_set_pubkey(certificate.get(), key.get());
  X509_sign(certificate.get(), key.get(), EVP_sha256());
  const std::unique_ptr<FILE, decltype(&fclose)> file(fopen(name.c_str(), "w"), &fclose);
  PEM_write_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
  PEM_write_X509(file.get(), certificate.get());
  return name;
}

std::atomic<bool> areThreadsOut = false;

}  // namespace

/// Of a system that has no more of them.
extern "C" int pthread_create(pthread_t* thread, const pthread_attr_t* attributes, void* (*run)(void*),
                              void* argument) noexcept {
  static const auto real = reinterpret_cast<decltype(&pthread_create)>(dlsym(RTLD_NEXT, "pthread_create"));
  return areThreadsOut ? EAGAIN : real(thread, attributes, run, argument);
}

TEST(WebServer, AnswersQuestions) {
  const TestSurroundings around;
  const WebServer server({}, {Echo("/a", 0, false), Echo("/b", 100, true)});
  const std::string parts =
      "--x\r\nContent-Disposition: form-data; name=\"d\"; filename=\"e\"\r\n\r\n\r\n-\r\n--x--";
  const struct {
    std::string question, status, body;
  } cases[]{
      {"GET /a HTTP/1.1\r\nAuthorization: Token t\r\n\r\n", "200", "Token t"},
      {"GET /a?b=1%202+3&c HTTP/1.1\r\n\r\n", "200", "|b=1 2 3|c="},
      {"HEAD /a HTTP/1.1\r\n\r\n", "200", ""},
      {Post("/b?a=1", "b=%2B"), "200", "|a=1|b=+"},
      {Post("/b", parts, "Content-Type: multipart/form-data; boundary=x\r\n"), "200", "|d=\r\n-"},
      {Post("/b", parts, "Content-Type: multipart/form-data; boundary=y\r\n"), "400", ""},
      {Post("/b", "a=%2"), "400", ""},
      {Post("/b", "a&b&c&d&e&f&g&h&i&j&k&l&m&n&o&p&q&r"), "400", ""},
      {Post("/b", std::string(101, 'a')), "413", ""},
      {"POST /b HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n", "413", ""},
      {"POST /b HTTP/1.1\r\nContent-Length: 99999999999999999999999999\r\n\r\n", "400", ""},
      {"POST /b HTTP/1.1\r\n\r\n", "411", ""},
      {Post("/b", "a", "Content-Encoding: gzip\r\n"), "411", ""},
      {"POST /b HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n1\r\na\r\n0\r\n\r\n", "411", ""},
      {Post("/a", "a"), "404", ""},
      {"GET /b HTTP/1.1\r\n\r\n", "404", ""},
      {"GET /../a HTTP/1.1\r\n\r\n", "404", ""},
      {"hello\r\n\r\n", "400", ""},
      {"GET /a HTTP/1.1\r\nX: " + std::string(10'000, 'x') + "\r\n\r\n", "400", ""},
  };
  for (const auto& [question, status, body] : cases) {
    SCOPED_TRACE(question.substr(0, 100));
    const std::string answer = TestClient(server.Port()).Ask(question);
    EXPECT_EQ(answer.substr(0, 13), "HTTP/1.1 " + status + " ");
    EXPECT_EQ(answer.substr(std::min(answer.size(), answer.find("\r\n\r\n") + 4)), body);
    EXPECT_EQ(answer.find("Signature: signed") != answer.npos, status == "200");
  }
  EXPECT_EQ(TestClient(server.Port()).Ask(Post("/b", "a", "Expect: 100-continue\r\n")).substr(0, 42),
            "HTTP/1.1 100 Continue\r\n\r\nHTTP/1.1 200 OK\r\n");
}

/// Whoever connects from one address leaves room for the others, and whoever waits does not hold up the end.
TEST(WebServer, GivesEachAddressItsShare) {
  const TestSurroundings around;
  const auto tellNothing = [](const WebServer::Question&) { return WebServer::Answer(); };
  const auto tellMuch = [](const WebServer::Question&) {
    return WebServer::Answer{.body = std::string(20'000'000, 'x')};
  };
  auto server = std::make_unique<WebServer>(
      WebServer::Place(),
      std::vector{WebServer::Route{.path = "/b", .answer = tellNothing, .isPost = true, .largest = 40 << 20},
                  WebServer::Route{.path = "/large", .answer = tellMuch}});
  const auto post = [&server](const char* from, std::size_t size) {
    TestClient client(server->Port(), from);
    client.Send("POST /b HTTP/1.1\r\nContent-Length: 30000000\r\n\r\n" + std::string(size, 'x'));
    return client;
  };
  std::vector<TestClient> announced;
  for (int i = 0; i < 10; ++i) announced.push_back(post("127.0.0.1", 0));
  const TestClient first = post("127.0.0.1", 25'000'000);
  EXPECT_NE(post("127.0.0.1", 25'000'000).Receive().find(" 503 "), std::string::npos);
  EXPECT_NE(post("127.0.0.2", 30'000'000).Receive().find(" 200 "), std::string::npos);
  char answer = 0;
  const auto ask = [&server](const char* from) {
    TestClient client(server->Port(), from);
    client.Send("GET /large HTTP/1.1\r\n\r\n");
    return client;
  };
  {
    const TestClient reader = ask("127.0.0.3");
    EXPECT_EQ(reader.Read(&answer, 1), 1) << "and reads no further";
    EXPECT_NE(ask("127.0.0.3").Receive().find(" 503 "), std::string::npos);
    EXPECT_GT(ask("127.0.0.4").Receive().size(), 20'000'000);
  }
  const auto start = std::chrono::steady_clock::now();
  server.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
  EXPECT_EQ(first.Receive().find(" 200 "), std::string::npos);
}

TEST(WebServer, HasRoomForSmallQuestionsAmongManyLargeOnes) {
  const TestSurroundings around;
  const auto answer = [](const WebServer::Question&) { return WebServer::Answer(); };
  const WebServer server({}, {{.path = "/b", .answer = answer, .isPost = true, .largest = 40 << 20}});
  const std::string large =
      "POST /b HTTP/1.1\r\nContent-Length: 40000000\r\n\r\n" + std::string(33'000'000, 'x');
  std::vector<TestClient> clients;
  for (int i = 1; i < 10; ++i) {
    clients.emplace_back(server.Port(), ("127.0.1." + std::to_string(i)).c_str());
    clients.back().Send(large);
  }
  EXPECT_NE(TestClient(server.Port()).Ask(Post("/b", std::string(100'000, 'x'))).find(" 200 "),
            std::string::npos);
}

/// Each costs memory from its first byte on.
TEST(WebServer, BeginsToSpeakHttpsWithSoManyAtOnce) {
  const TestSurroundings around;
  const std::string certificate = MakeCertificate(around.folder);
  const WebServer server({.certificate = certificate, .key = certificate}, {Echo("/a", 0, false)});
  const auto start = std::chrono::steady_clock::now();
  std::vector<TestClient> clients;
  for (int i = 0; i < 300; ++i) {
    clients.emplace_back(server.Port());
    clients.back().Send("\x16\x03\x01");
  }
  EXPECT_EQ(clients.back().Receive(), "");
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5)) << "it waited for the rest";
}

TEST(WebServer, GivesThoseBehindABalancerTheirShare) {
  const TestSurroundings around;
  const auto answer = [](const WebServer::Question&) { return WebServer::Answer(); };
  const WebServer server({.balancer = "127.0.0.2"},
                         {{.path = "/b", .answer = answer, .isPost = true, .largest = 40 << 20}});
  const auto post = [&server](const char* from, const std::string& head, std::size_t size) {
    TestClient client(server.Port(), from);
    client.Send("POST /b HTTP/1.1\r\nContent-Length: 25000000\r\n" + head + "\r\n" + std::string(size, 'x'));
    return client;
  };
  const std::string one = "X-Forwarded-For: 10.0.0.9\r\nX-Forwarded-For: 10.0.0.8, 10.0.0.1\r\n",
                    other = "X-Forwarded-For: 10.0.0.2\r\n";
  const TestClient first = post("127.0.0.2", one, 24'000'000);
  EXPECT_NE(post("127.0.0.2", one, 25'000'000).Receive().find(" 503 "), std::string::npos);
  EXPECT_NE(post("127.0.0.2", other, 25'000'000).Receive().find(" 200 "), std::string::npos);
  const TestClient liar = post("127.0.0.3", one, 24'000'000);
  EXPECT_NE(post("127.0.0.3", other, 25'000'000).Receive().find(" 503 "), std::string::npos);
}

TEST(WebServer, LetsNobodyWaitForAllQuestionsOfAnother) {
  const TestSurroundings around;
  std::atomic<bool> isFree = false;
  const auto wait = [&isFree](const WebServer::Question&) {
    isFree.wait(false);
    return WebServer::Answer();
  };
  const WebServer server({}, {Echo("/a", 0, true), {.path = "/slow", .answer = wait, .waits = true}});
  std::vector<TestClient> clients;
  for (int i = 0; i < 100; ++i) {
    clients.emplace_back(server.Port());
    clients.back().Send("GET /slow HTTP/1.1\r\n\r\n");
  }
  EXPECT_NE(TestClient(server.Port(), "127.0.0.2").Ask("GET /a HTTP/1.1\r\n\r\n").find(" 200 "),
            std::string::npos);
  isFree = true;
  isFree.notify_all();
  for (const TestClient& client : clients) EXPECT_NE(client.Receive().find(" 200 "), std::string::npos);
}

/// Such as a database that stands still.
TEST(WebServer, TellsWhenAnAnswerTakesTooLong) {
  const TestSurroundings around;
  std::atomic<bool> isFree = false;
  std::atomic<int> begun = 0, awaited = 0;
  const auto wait = [&](const WebServer::Question& question) {
    ++begun;
    isFree.wait(false);
    awaited += question.isAwaited();
    return WebServer::Answer();
  };
  auto server = std::make_unique<WebServer>(
      WebServer::Place(), std::vector{WebServer::Route{.path = "/slow", .answer = wait, .waits = true}});
  std::vector<TestClient> clients;
  for (int i = 0; i < 20; ++i) {
    clients.emplace_back(server->Port());
    clients.back().Send("GET /slow HTTP/1.1\r\n\r\n");
  }
  for (const TestClient& client : clients) EXPECT_NE(client.Receive().find(" 503 "), std::string::npos);
  isFree = true;
  isFree.notify_all();
  clients.clear();
  server.reset();
  EXPECT_LT(begun, 20) << "nobody waits for the others";
  EXPECT_EQ(awaited, 0);
}

TEST(WebServer, GoesOnWithoutMoreThreads) {
  const TestSurroundings around;
  const WebServer server({}, {Echo("/a", 0, true)});
  const struct {
    bool areOut;
    const char* status;
  } cases[]{{true, "503"}, {false, "200"}, {true, "200"}};
  for (const auto& [areOut, status] : cases) {
    areThreadsOut = areOut;
    EXPECT_EQ(TestClient(server.Port()).Ask("GET /a HTTP/1.1\r\n\r\n").substr(9, 3), status);
  }
  areThreadsOut = false;
}

/// What has been asked is answered, even when nobody else can ask any more.
TEST(WebServer, EndsInOrder) {
  const TestSurroundings around;
  std::atomic<int> port = 0;
  const auto answer = [&port](const WebServer::Question&) {
    for (const int ending = port.exchange(0); TestClient(ending).IsConnected();) std::this_thread::yield();
    return WebServer::Answer{.body = "at last"};
  };
  auto server = std::make_unique<WebServer>(
      WebServer::Place(), std::vector{WebServer::Route{.path = "/a", .answer = answer, .waits = true}});
  port = server->Port();
  const TestClient client(port);
  client.Send("GET /a HTTP/1.1\r\n\r\n");
  while (port) std::this_thread::yield();
  server.reset();
  EXPECT_NE(client.Receive().find("at last"), std::string::npos);
}
