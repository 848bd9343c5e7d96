/*
 * Feeds hand-built HTTP answers to the response classes and checks what they read from them, with
 * no network involved. Says turns a body into an answer, and Signed puts a result and its
 * signature into the envelope that a signed response unpacks. Signing and checking share one
 * session key, so a test that expects a valid signature has to call CreateSessionKey first. The
 * request test goes the other way: it builds a request and reads back the data that was signed.
 */
#include "services/persistence/server/ServerResponse.h"

#include <gtest/gtest.h>

#include "services/persistence/server/BackupResponse.h"
#include "services/persistence/server/CloudSettings.h"
#include "services/persistence/server/EventGetCurrentResponse.h"
#include "services/persistence/server/EventResponseData.h"
#include "services/persistence/server/ServerRequest.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "tests/TestRuntime.h"

using namespace Corvane::Server;
using engine::HttpRequest;

namespace {

// The status is fixed at 200 and the error left empty, so whatever a response rejects here it
// rejects because of the body or the headers.
HttpRequest::Answer Says(const std::string& body, const HttpRequest::Headers& headers = {}) {
  return {.error = {}, .status = 200, .body = body, .headers = headers};
}

/// A result in the envelope of a signed answer.
std::string Signed(const std::string& result, const std::string& signature) {
  // The result goes in without escaping, so it must hold no quotes or backslashes; Base64 text
  // meets that.
  return R"({"signed": 1, "r": ")" + result + R"(", "s": ")" + signature + "\"}";
}

}  // namespace

TEST(ServerResponse, ReadsWhateverComes) {
  TestRuntime game;
  const struct {
    const char* body;
    bool parseError, isError, isSuccess;
    // `expired` is 1 where reading the answer has to leave PendingDownload raised: code 103 does
    // so, code 105 does not.
    int code, expired;
  } cases[] = {{R"({"r": {"success": 1}})", false, false, true, 0, 0},
               {R"({"r": {"success": "1"}})", false, false, true, 0, 0},
               {R"({"r": {"success": true}})", false, false, false, 0, 0},
               {R"({"r": 5})", false, false, false, 0, 0},
               {R"([1])", true, false, false, 0, 0},
               {"", true, false, false, 0, 0},
               {"<html>my account", true, false, false, 0, 0},
               {R"({"e": 1})", false, true, false, 0, 0},
               {R"({"e": {"code": 103, "msg": "my account"}})", false, true, false, 103, 1},
               {R"({"e": {"code": 105}})", false, true, false, 105, 0}};
  for (const auto& one : cases) {
    // The flag is static and outlives the response. Without this line the row with code 103 would
    // leave it raised for the row with 105.
    Corvane::CloudSettings::SetPendingDownload(false);
    const ServerResponse response(Says(one.body));
    EXPECT_EQ(response.ParseError(), one.parseError) << one.body;
    EXPECT_EQ(response.IsError(), one.isError) << one.body;
    EXPECT_EQ(response.IsSuccess(), one.isSuccess) << one.body;
    EXPECT_EQ(static_cast<int>(response.ErrorCode()), one.code) << one.body;
    EXPECT_EQ(Corvane::CloudSettings::PendingDownload(), one.expired) << one.body;
  }
  // A million nested arrays must end as an ordinary parse error and not exhaust the stack.
  EXPECT_TRUE(ServerResponse(Says(std::string(1'000'000, '['))).ParseError());
  // The 16 bytes are "<html>my account", six for the tag and ten for the text. The length may be
  // logged but the content may not, and neither may the server's own message in the row with code
  // 103.
  EXPECT_TRUE(game.HasLogged("Status 200, 16 bytes"));
  EXPECT_FALSE(game.HasLogged("my account"));
}

TEST(ServerResponse, FindsValuesByTheirPath) {
  TestRuntime game;
  const ServerResponse response(Says(
      R"({"a": {"b": 5, "big": 5000000000, "half": 0.5, "yes": true, "none": null, "list": [1, 2],
          "huge": "1e999", "words": "NaN", "text": "7"}})"));
  EXPECT_EQ(response.GetInt("a/b"), 5);
  // 5'000'000'000 is above 2'147'483'647, the largest 32-bit int, so GetInt gives the fallback and
  // not a wrapped number.
  EXPECT_EQ(response.GetInt("a/big", 9), 9);
  EXPECT_EQ(response.GetLong("a/big"), 5'000'000'000);
  // A fraction is not cut down to 0; it counts as no int at all.
  EXPECT_EQ(response.GetInt("a/half", 9), 9);
  EXPECT_EQ(response.GetFloat("a/half"), 0.5f);
  EXPECT_EQ(response.GetInt("a/text"), 7);
  // Each of these yields the fallback for a different reason: a wrong type, text that overflows a
  // double or is not a finite number, a step into something that is no object, a missing key, or
  // an empty step. The empty path is the root, which exists but is no number.
  for (const char* path : {"a/yes", "a/none", "a/list", "a/huge", "a/words", "a/b/c", "a/x", "a/", "", "x"}) {
    EXPECT_EQ(response.GetDouble(path, 9), 9) << path;
  }
  EXPECT_EQ(response.GetList("a/list").size(), 2u);
  // A number is no list, but the caller still gets an array and can loop over it without a check.
  EXPECT_TRUE(response.GetList("a/b").is_array());
  EXPECT_TRUE(response.Contains(""));
  // A null counts as present here, although reading it as a number gives the fallback.
  EXPECT_TRUE(response.Contains("a/none"));
  EXPECT_FALSE(response.Contains("a/b/c"));
}

TEST(ServerResponse, CanBeReadByPeople) {
  TestRuntime game;
  const ServerResponse response(Says(R"({"r": {"success": 1, "list": [1, 2]}, "s": "x"})"));
  // `list` comes out before `success` although the body has them the other way round, so the text
  // does not depend on the order of arrival.
  EXPECT_EQ(response.Dump(), "r:\n\t list = <array>[1,2]\n\t success = <number>1\n s = <string>x\n");
}

TEST(ServerResponse, ChecksSignatures) {
  TestRuntime game;
  const std::string result = CryptoUtils::Base64Encode(R"({"success": 1})");
  EXPECT_FALSE(ServerResponse(Says(Signed(result, ""))).ValidSignature()) << "nobody has logged in";
  CryptoUtils::CreateSessionKey();
  // The two verdicts are independent, so a caller has to ask for both. A wrong signature does not
  // stop the result from being read, and "?" is correctly signed as it was sent but decodes to
  // nothing that could be a success.
  const struct {
    std::string body;
    bool isValid, isSuccess;
  } cases[] = {{Signed(result, CryptoUtils::Sign(result)), true, true},
               {Signed(result, CryptoUtils::Sign("x")), false, true},
               {Signed("?", CryptoUtils::Sign("?")), true, false},
               {R"({"signed": 1, "r": 5})", false, false},
               {R"({"signed": 1})", false, false}};
  for (const auto& one : cases) {
    const ServerResponse response(Says(one.body));
    EXPECT_EQ(response.ValidSignature(), one.isValid) << one.body;
    EXPECT_EQ(response.IsSuccess(), one.isSuccess) << one.body;
  }
}

TEST(ServerResponse, TakesOnlyASavedGameWithTheRightSignature) {
  TestRuntime game;
  CryptoUtils::CreateSessionKey();
  // The length is needed because the first byte is zero: built from the pointer alone the string
  // would be empty.
  const std::string saved("\0\1saved", 7);
  const struct {
    HttpRequest::Answer answer;
    // Success does not promise a saved game. A missing or wrong signature and an error with code
    // 200 still count as success, but they leave Data empty.
    bool isSuccess;
    std::string data;
  } cases[] = {{Says(saved, {{"signature", CryptoUtils::Sign(saved)}}), true, saved},
               {Says(saved, {{"Signature", CryptoUtils::Sign("x")}}), true, ""},
               {Says(saved), true, ""},
               {Says(R"({"e": {"code": 200}})"), true, ""},
               {Says(R"({"e": {"code": 1}})"), false, ""},
               {{.error = "no network"}, false, ""}};
  for (const auto& one : cases) {
    const BackupResponse response(one.answer);
    EXPECT_EQ(response.IsSuccess(), one.isSuccess);
    EXPECT_EQ(response.Data(), one.data);
    EXPECT_EQ(response.ValidSignature(), !one.data.empty());
  }
}

TEST(ServerRequest, IsSigned) {
  TestRuntime game;
  ServerRequest request({{"eid", "a/b+"}, {"cash", 0.5}});
  // Build signs what it encodes, so it cannot finish before there is a session key.
  EXPECT_THROW(request.Build(), std::exception) << "nobody has logged in";
  CryptoUtils::CreateSessionKey();
  const std::string first = request.Build().Q();
  // An override replaces only the keys it names: `cash` goes from 0.5 to 2 while `eid` stays.
  // Build has to run again before Q shows it.
  EXPECT_NE(request.OverrideData({{"cash", 2}}).Build().Q(), first);
  EXPECT_EQ(request.S(), CryptoUtils::Sign(request.Q()));
  // A slash and a plus have meanings of their own in URLs and Base64, so this value shows that the
  // encoding brings them back unchanged.
  EXPECT_EQ(request.DecodedQ()["eid"], "a/b+");
  EXPECT_EQ(request.DecodedQ()["cash"], 2);
  EXPECT_TRUE(request.DecodedQ()["nonce"].is_string());
  EXPECT_EQ(request.SignedData().size(), 2u);
  // The single byte E9 is not valid UTF-8. Build has to put U+FFFD in its place and go on, or a
  // player with such a device name could send no request.
  const char* machine = "Andr\xE9's laptop";  // as an old system writes it
  EXPECT_EQ(request.OverrideData({{"device_model", machine}}).Build().DecodedQ()["device_model"],
            "Andr\uFFFD's laptop");
}

TEST(EventRedeemRewardResponseData, CountsTheRungsThatWereReached) {
  TestRuntime game;
  const auto answer = [](const std::string& rungs) {
    return EventRedeemRewardResponseData(EventGetCurrentResponse(
        Says(R"({"r": {"success": 1, "cash_acquired": 100, "milestones": [)" + rungs + "]}}")));
  };
  const std::string rest = R"(, "reward_type": "diamond", "reward_amount": 5, "legendary_key": ""})";
  // With 100 acquired, the rungs at 50 and 100 are reached, as the bound is inclusive, and the one
  // at 101 is not. The bare 7 is no rung and is passed over, which leaves three in the ladder.
  const auto reached = answer(R"({"cash_required": 50)" + rest + ", 7, " + R"({"cash_required": 100)" + rest +
                              ", " + R"({"cash_required": 101)" + rest);
  EXPECT_EQ(reached.MilesReached, 2);
  ASSERT_TRUE(reached.MilestoneConfig);
  EXPECT_EQ(reached.MilestoneConfig->size(), 3u);
  EXPECT_EQ(reached.RedeemableMilestones[1].cashRequire, 100);
  // An object that lacks its reward fields is worse than the stray 7 above: it costs the whole
  // ladder and not just one rung.
  EXPECT_FALSE(answer(R"({"cash_required": 50})").MilestoneConfig) << "one faulty rung voids the ladder";
}
