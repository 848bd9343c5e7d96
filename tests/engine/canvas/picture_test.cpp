/*
 * Draws canvases into a small texture and compares single pixels with the colours that should be
 * there. The fixture ties a test canvas, an offscreen context and a device together. Draw must run
 * after a change before At can see it, because it first steps the game and then renders. A white
 * ground lies behind the canvas tests, so white mostly means that nothing was drawn there, and
 * half transparent colours come out mixed with it.
 */
#include <gtest/gtest.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/PanelStyle.h"
#include "engine/canvas/Text.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderWorld.h"
#include "engine/render/ScalableImage.h"
#include "engine/render/Sprite.h"
#include "tests/engine/canvas/TestCanvas.h"

using namespace engine;

namespace {

/// A white canvas of 108 x 192 pixels, ten units for each.
class PictureTest : public testing::Test {
 protected:
  // The screen is a tenth of 1080 x 1920 each way, which makes ten canvas units one pixel. The
  // ground is stretched over the whole canvas, as it was added with no size.
  PictureTest() {
    Screen::Current() = {108, 192};
    device.screen = &screen;
    ground.Rectangle().Fill();
  }
  /// By a point in units, counted from the middle.
  Color32 At(float x, float y) {
    // At(-185, 185) reads pixel (35, 114). Floor matters left of or below the picture: a plain
    // cast would turn -0.5 into pixel 0 instead of -1.
    return screen.At(static_cast<int>(std::floor(54 + x / 10)), static_cast<int>(std::floor(96 + y / 10)));
  }
  void Draw() {
    game.Step(0.1f);
    device.Draw(RenderWorld::Current().SeeAll());
  }

  TestCanvas game;
  // Declared before the texture and the device, so it is constructed before them and destroyed
  // after them. They would otherwise have to live without a context.
  OffscreenContext context;
  Texture screen{108, 192};
  Device device;
  Image& ground = game.AddImage({0, 0}, {0, 0});
};

constexpr Color32 kWhite{255, 255, 255}, kRed{255, 0, 0}, kBlue{0, 0, 255};
// Red at half strength over white.
constexpr Color32 kPink{255, 127, 127};

void ExpectNear(Color32 a, Color32 b, int tolerance = 2) {
  // Compares red, green and blue but not alpha. The tolerance absorbs rounding, such as a half of
  // 255 becoming 127 or 128.
  EXPECT_TRUE(std::abs(a.r - b.r) <= tolerance && std::abs(a.g - b.g) <= tolerance &&
              std::abs(a.b - b.b) <= tolerance)
      << int{a.r} << " " << int{a.g} << " " << int{a.b} << " for " << int{b.r} << " " << int{b.g} << " "
      << int{b.b};
}

}  // namespace

TEST_F(PictureTest, ShowsPanelsWithGroupsAndMasks) {
  RectTransform& window = game.AddRect({0, 0}, {400, 400});
  auto* group = window.Owner().Add<CanvasGroup>();
  // A radius of half the width turns the square window into a circle. The point (-185, 185) lies
  // in the square, but about 262 from the centre, so it must be cut.
  window.Owner().Add<Mask>()->SetRadius(200);
  // Reaches from -200 to 400, so at 250 it is the window's edge at 200 that hides it.
  Image& panel = game.AddImage({100, 0}, {600, 1000}, &window.Owner());
  panel.SetColor(kRed);
  Draw();
  ExpectNear(At(0, 0), kRed);
  ExpectNear(At(150, 0), kRed);
  ExpectNear(At(-185, 185), kWhite);  // the mask is round
  ExpectNear(At(250, 0), kWhite);
  group->SetAlpha(0.5f);
  Draw();
  ExpectNear(At(0, 0), kPink);
  panel.SetColor(kBlue);
  // Moves the window together with its mask. The circle now covers 300 to 700 upwards, and the old
  // place has to be white again.
  window.Owner().SetLocalPosition({0, 500, 0});
  Draw();
  ExpectNear(At(0, 0), kWhite);
  ExpectNear(At(0, 500), {127, 127, 255});
  panel.Owner().SetActive(false);
  Draw();
  ExpectNear(At(0, 500), kWhite);
}

TEST_F(PictureTest, CutsSpritesInTheirOwnWays) {
  Texture picture(4, 4, kBlue);  // a red rim of one pixel
  for (int i = 0; i < 16; ++i) {
    // Picks columns 0 and 3 and rows 0 and 3: pixel 5 is column 1, row 1 and stays blue.
    if (i % 4 % 3 == 0 || i / 4 % 3 == 0) picture.Change()[static_cast<std::size_t>(i)] = kRed;
  }
  picture.smooth = false;
  auto sprite = Make<Sprite>();
  sprite->texture = &picture;
  sprite->border = {1, 1, 1, 1};
  Image& image = game.AddImage({0, 0}, {400, 400});
  image.SetSprite(sprite);
  Draw();
  // Simply stretched, each of the four pixels is 100 units wide, so the left rim covers -200 to
  // -100.
  ExpectNear(At(-150, 0), kRed);
  ExpectNear(At(0, 0), kBlue);
  image.SetType(ImageType::Sliced);
  Draw();
  ExpectNear(At(-150, 0), kBlue);  // the rim keeps its width of one unit
  image.SetType(ImageType::Filled);
  // Shows 160 of the 400 units from the left, up to -40. So -60 still has the picture and 0 shows
  // the ground.
  image.SetFillAmount(0.4f);
  Draw();
  ExpectNear(At(-150, 0), kRed);
  ExpectNear(At(-60, 0), kBlue);
  ExpectNear(At(0, 0), kWhite);
}

TEST_F(PictureTest, KeepsLargeDrawingsWhileTheyAreShownAndAMinuteLonger) {
  // Is a sprite and its own drawing at once, and counts how often it has to be drawn. The counter
  // is mutable because DrawTo is const.
  struct Backdrop : Sprite, ScalableImage {
    mutable int timesDrawn = 0;
    const ScalableImage* Drawing() const override { return this; }
    glm::vec2 Size() const override { return {1000, 1000}; }
    void DrawTo(Texture& texture) const override {
      ++timesDrawn;
      texture.Resize(texture.Width(), texture.Height(), kRed);
    }
  };
  const auto backdrop = Make<Backdrop>();
  Image& image = game.AddImage({0, 0}, {20000, 20000});
  image.SetSprite(backdrop);
  // A row's count is checked before its seconds run, so it shows what the earlier rows have
  // caused. Hidden for 50 seconds, the drawing is still there when shown again. Hidden for 70, it
  // has been given up and is drawn a second time.
  const struct {
    bool isShown;
    double seconds;
    int timesDrawn;
  } steps[] = {{true, 100, 1}, {false, 50, 1}, {true, 1, 1}, {false, 70, 1}, {true, 1, 2}};
  for (const auto& [isShown, seconds, timesDrawn] : steps) {
    image.Owner().SetActive(isShown);
    Draw();
    ExpectNear(At(0, 0), isShown ? kRed : kWhite);
    EXPECT_EQ(backdrop->timesDrawn, timesDrawn);
    game.Run(seconds, 1);
    Draw();
  }
}

TEST_F(PictureTest, FillsLikeAClock) {
  Texture red(4, 4, kRed);
  auto picture = Make<Sprite>();
  picture->texture = &red;
  Image& image = game.AddImage({0, 0}, {400, 400});
  image.SetType(ImageType::Filled);
  image.SetFillDirection(FillDirection::Round);
  // Runs once without a sprite, where the colour paints the red, and once with a red picture,
  // where white leaves it as it is. The cast gives both entries the same type, which the list
  // needs.
  for (Sprite* sprite : {static_cast<Sprite*>(nullptr), picture.get()}) {
    image.SetSprite(sprite);
    image.SetColor(sprite ? kWhite : kRed);
    // In clockwise order from the upper right, so the first ones up to the filled number must be
    // red. An amount of 0.5 paints the two on the right.
    const glm::vec2 quarters[] = {{100, 100}, {100, -100}, {-100, -100}, {-100, 100}};
    for (int filled = 0; filled <= 4; ++filled) {
      image.SetFillAmount(static_cast<float>(filled) / 4);
      Draw();
      for (int i = 0; i < 4; ++i) ExpectNear(At(quarters[i].x, quarters[i].y), i < filled ? kRed : kWhite);
    }
  }
}

TEST_F(PictureTest, DrawsWithATurnedPen) {
  struct Sign : Graphic {
    void Draw(Pen& pen) override {
      // Moves the origin to (100, 0) and lets the pen's x axis point up, so its y axis points
      // left. The panel of 300 x 100 then covers 0 to 100 across and 0 to 300 upwards.
      pen.Turned({100, 0}, {0, 1}).Panel({0, 0, 300, 100}, {.top = kRed, .bottom = kRed});
    }
  };
  game.AddRect({0, 0}, {800, 800}).Owner().Add<Sign>();
  Draw();
  ExpectNear(At(50, 250), kRed);  // 300 up, 100 to the left
  ExpectNear(At(50, -50), kWhite);
  ExpectNear(At(150, 50), kWhite);
}

TEST_F(PictureTest, WritesTexts) {
  Text* text = game.AddRect({0, 0}, {1000, 1000}).Owner().Add<Text>();
  text->SetText("I");
  // Large enough for the stem of the letter to cover the middle, so a single pixel can tell the
  // colour of the face.
  text->SetFontSize(1000);
  text->SetColor(kBlue);
  text->SetAlignment(Align::Center);
  Draw();
  ExpectNear(At(0, 0), kBlue);
  ExpectNear(At(0, 400), kWhite);  // above the capital
  ExpectNear(At(300, 0), kWhite);
  text->SetOutline(60);
  text->SetOutlineColor(kRed);
  Draw();
  ExpectNear(At(0, 0), kBlue);
  ExpectNear(At(0, 390), kRed);
  // Blue at half strength has to mix with the white ground. If the red outline lay beneath the
  // face, the middle would turn purple.
  text->SetColor({0, 0, 1, 0.5f});
  Draw();
  ExpectNear(At(0, 0), {127, 127, 255});  // the rim does not show through
  text->SetText("");
  Draw();
  ExpectNear(At(0, 0), kWhite);
}

TEST_F(PictureTest, StandsInTheWorld) {
  auto* camera = game.Spawn<Camera>([](Camera& c) {
    c.orthographic = true;
    // Half the height of the view, so 192 world units fill 192 pixels. One unit is one pixel here,
    // and x 20 is read with At(200, 0).
    c.orthographicSize = 96;
    c.clear = Clear::Color;
    c.background = kWhite;
  });
  camera->Owner().SetPosition({0, 0, -50});
  // Takes the white ground away with it. From here on white comes from the camera's background.
  game.canvas->Owner().SetActive(false);
  auto* sign = game.Spawn<Canvas>([](Canvas& c) { c.SetMode(CanvasMode::World); });
  sign->Owner().SetPosition({20, 0, 0});
  RectTransform::Of(sign->Owner())->SetSizeDelta({20, 20});
  Image& image = game.AddImage({0, 0}, {20, 20}, &sign->Owner());
  image.SetColor(kRed);
  Draw();
  ExpectNear(At(200, 0), kRed);
  ExpectNear(At(0, 0), kWhite);
  EXPECT_EQ(Canvas::HitAt({54 + 20, 96}), &image);
  auto* behind = game.Spawn<Canvas>([](Canvas& c) { c.SetMode(CanvasMode::World); });
  behind->Owner().SetPosition({20, 0, 10});
  game.AddImage({0, 0}, {20, 20}, &behind->Owner());
  // No frame has passed since the second canvas was added, so the canvases are brought up to date
  // before asking for a hit. The camera stands at z -50, and the sign at 0 is nearer than the new
  // one at 10, so it wins although it is older.
  Canvas::UpdateAll();
  EXPECT_EQ(Canvas::HitAt({54 + 20, 96}), &image);
  Destroy(&behind->Owner());
  sign->Owner().SetPosition({-20, 0, 0});
  Draw();
  ExpectNear(At(-200, 0), kRed);
  ExpectNear(At(200, 0), kWhite);

  auto* wall = game.Spawn<MeshRenderer>([](MeshRenderer& r) {
    r.SetSharedMesh(const_cast<Mesh*>(&UnitSquare()));
    r.OwnMaterial().SetShading(Shading::Unlit);
  });
  // Stands between the camera and the sign and hides it, until the sign is set to be shown
  // regardless.
  wall->Owner().SetPosition({-20, 0, -10});
  wall->Owner().SetLocalScale({5, 5, 1});
  Draw();
  ExpectNear(At(-200, 0), kWhite);
  sign->isNeverHidden = true;
  device.quality.smoothEdges = false;
  Draw();
  ExpectNear(At(-200, 0), kRed);
  const std::vector<Color32> sharp = screen.Pixels();
  // Lowers the resolution of the world. The picture has to stay the same pixel for pixel, so the
  // sign must not be drawn coarser along with it.
  device.quality.resolution = 0.6f;
  Draw();
  EXPECT_EQ(screen.Pixels(), sharp);

  sign->SetMode(CanvasMode::Camera);  // now it fills the view, and ten units are a pixel
  image.Rectangle().SetSizeDelta({300, 300});
  Draw();
  ExpectNear(At(140, 140), kRed);
  ExpectNear(At(-200, 0), kWhite);
}
