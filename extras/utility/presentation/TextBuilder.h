#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "model/values/IDataHolder.h"
#include "utility/presentation/TextPieces.h"
#include "utility/runtime/ObjectExtensions.h"
#include "utility/runtime/TypedEvents.h"

namespace engine {
class Text;
}
class TextBuilderOverrider;

/// Joins numbered pieces into one text. Each has a text from the file, and one set in play that goes before
/// it or into it. Pieces 0 to 10 are members that files can reach: `Piece0`, `ShowPiece0`, `Color0` ...
class TextBuilder_V1 : public engine::Component, public ElbrinExtra::DataArchitecture::IDataHolder {
  DESCRIBED(TextBuilder_V1, engine::Component, ElbrinExtra::DataArchitecture::IDataHolder)

 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    bool autoSetText = false;    // also into the text on its own object
    bool useOverriders = false;  // those on its object and above colour the whole
    bool skipColors = false;
    bool countByDynamicPieces = false;  // as many pieces as were set in play
    bool useCountLimit = false;
    std::int32_t countLimit = 2;
    bool useOverrideColor = false;  // of the whole
    engine::Color overrideColor{0, 0, 0, 0};

    /// -1 for none.
    std::int32_t FinalCountLimit() const { return useCountLimit && countLimit >= 0 ? countLimit : -1; }
    std::optional<engine::Color> FinalOverrideColor() const;
  };
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    StringEvent onTextChanged;
  };

  std::string separator = " ";  // \n stands for a line break
  std::vector<PieceValueStatic> staticPieces;
  std::vector<PieceColor> colors;
  ConfigBase config;
  ConfigEvents events;

  const ConfigBase& Config() const { return config; }
  ConfigEvents& Events() { return events; }
  const std::vector<PieceValueStatic>& Pieces_Static() const { return staticPieces; }
  const std::vector<PieceColor>& PieceColors() const { return colors; }
  const std::vector<PieceValue>& Pieces_Dynamic() const { return dynamicPieces_; }
  const std::vector<PieceVisibility>& PieceVisibility_Dynamic() const { return dynamicVisibility_; }
  const std::vector<PieceColor>& PieceColor_Dynamic() const { return dynamicColors_; }

  /// As it is shown: none while hidden.
  std::optional<std::string> GetPiece(std::int32_t index) const;
  /// The empty text brings back that of the file.
  void SetPiece(std::int32_t index, const std::string& text);
  bool GetPieceVisibility(std::int32_t index) const;
  void SetPieceVisibility(std::int32_t index, bool isShown);
  std::optional<engine::Color> GetPieceColor(std::int32_t index) const;
  /// None brings back that of the file.
  void SetPieceColor(std::int32_t index, std::optional<engine::Color> color);
  /// Forgets the texts and the visibility set in play, but not the colours.
  void ClearDynamics();

  bool SkipColors() const { return config.skipColors; }
  void SetSkipColors(bool skip) { Change(config.skipColors, skip); }
  bool UseCountLimit() const { return config.useCountLimit; }
  void SetUseCountLimit(bool use) { Change(config.useCountLimit, use); }
  std::int32_t CountLimit() const { return config.countLimit; }
  void SetCountLimit(std::int32_t limit) { Change(config.countLimit, limit); }
  bool UseOverrideColor() const { return config.useOverrideColor; }
  void SetUseOverrideColor(bool use) { Change(config.useOverrideColor, use); }
  engine::Color OverrideColor() const { return config.overrideColor; }
  void SetOverrideColor(engine::Color color) { Change(config.overrideColor, color); }
  bool UseOverriders() const { return config.useOverriders; }
  void SetUseOverriders(bool use) { Change(config.useOverriders, use); }
  std::int32_t FinalCountLimit() const { return config.FinalCountLimit(); }
  std::optional<engine::Color> FinalOverrideColor() const { return config.FinalOverrideColor(); }

  std::vector<std::optional<std::string>> GetFinalPieces() const;
  std::string GetFinalText() const;
  std::string GetProcessedSeparator() const;

  /// The nearest first.
  const std::vector<engine::Ref<TextBuilderOverrider>>& Overriders() const;
  void OnOverriderChanged() { InvokeTextChanged(); }
  /// The text on its own object, or null.
  engine::Text* AutoTarget() const;

 private:
  template <class T> void Change(T& field, T value) {
    field = value;
    InvokeTextChanged();
  }
  void InvokeTextChanged();

  // What files see as members.
  template <std::int32_t i> std::optional<std::string> Piece() const { return GetPiece(i); }
  template <std::int32_t i> void PutPiece(const std::string& text) { SetPiece(i, text); }
  template <std::int32_t i> bool ShowPiece() const { return GetPieceVisibility(i); }
  template <std::int32_t i> void PutShowPiece(bool isShown) { SetPieceVisibility(i, isShown); }
  template <std::int32_t i> std::optional<engine::Color> PieceColorOf() const { return GetPieceColor(i); }
  template <std::int32_t i> void PutColor(std::optional<engine::Color> color) { SetPieceColor(i, color); }

  std::vector<PieceValue> dynamicPieces_;
  std::vector<PieceVisibility> dynamicVisibility_;
  std::vector<PieceColor> dynamicColors_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<TextBuilderOverrider> overriders_;
  mutable engine::Ref<engine::Text> autoTarget_;
};
