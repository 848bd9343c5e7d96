#include "app/start/PictureFit.h"

#include <algorithm>
#include <iterator>

#include "engine/render/Device.h"

namespace {

constexpr double kSlow = 0.035;   // 30 pictures a second, on a display that may wait a little
constexpr double kQuick = 0.026;  // leaves room for the next better one
constexpr double kNotice = 1;     // seconds: for less, a machine is only busy
constexpr int kFewest = 5;        // pictures: one that takes long says nothing about the others
constexpr double kTooMuch = 10;   // seconds in which a step up proves wrong
constexpr double kLongestPatience = 600;

struct Step {
  int movingShadowSize;
  bool smoothEdges;
  float resolution;
  int interval;
};
constexpr Step kSteps[] = {{2048, true, 1, 1},     {1024, true, 1, 1},     {1024, false, 1, 1},
                           {1024, false, 0.9f, 1}, {1024, false, 0.8f, 1}, {1024, false, 0.7f, 1},
                           {1024, false, 0.6f, 1}, {1024, false, 0.5f, 1}, {1024, false, 0.5f, 2}};

}  // namespace

void PictureFit::Note(double began, double ended) {
  const double took = ended - began;
  const auto count = [began](bool isSo, int& pictures, double& since) {
    if (!isSo)
      pictures = 0;
    else if (!pictures++)
      since = began;
  };
  count(took > kSlow, slow_, slowSince_);
  count(took < kQuick, quick_, quickSince_);
  if (slow_ >= kFewest && ended - slowSince_ >= kNotice && given_ + 1 < std::ssize(kSteps)) {
    if (ended - returned_ < kTooMuch) patience_ = std::min(patience_ * 2, kLongestPatience);
    Change(1);
  } else if (quick_ >= kFewest && ended - quickSince_ >= patience_ && given_ > 0) {
    returned_ = ended;
    Change(-1);
  }
}

void PictureFit::Change(int by) {
  given_ += by;
  slow_ = quick_ = 0;
}

void PictureFit::Apply(engine::Quality& quality) const {
  quality.movingShadowSize = kSteps[given_].movingShadowSize;
  quality.smoothEdges = kSteps[given_].smoothEdges;
  quality.resolution = kSteps[given_].resolution;
}

int PictureFit::Interval() const { return kSteps[given_].interval; }
