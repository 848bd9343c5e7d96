#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/render/Sprite.h"

/// content/PartnerValues.yaml: what a publisher would have packed with the game, and what he keeps in his
/// cloud for it.
class PartnerValues : public engine::Asset {
  DESCRIBED(PartnerValues, engine::Asset)

 public:
  using Texts = std::map<std::string, std::string, std::less<>>;

  /// Something that he sells.
  struct Product {
    DESCRIBED(Product)

    std::string item;         // the id that the game gives it
    std::int32_t price = 0;   // in hundredths
    std::string name, desc;   // keys of texts
    std::int32_t amount = 0;  // stands in the name
    engine::Ref<engine::Sprite> picture;
    bool once = false;           // who has it can't buy it again
    std::int32_t daily = 0;      // of the amount: he puts so much of it aside each day
    std::int32_t days = 0;       // of a subscription
    std::int32_t trialDays = 0;  // free, before the first of these
  };

  Texts packaged, cloud;
  std::vector<Product> products;

  /// Null when there is no such file.
  static const PartnerValues* Current();
  /// Null when he has no such value, or product.
  static const std::string* Find(Texts PartnerValues::*values, std::string_view key);
  static const Product* FindProduct(std::string_view item);
};
