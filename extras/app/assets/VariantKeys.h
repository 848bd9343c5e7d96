/*
 * Defines string constants whose text is identical to their own identifiers. A macro writes both
 * from one word, so the two cannot drift apart. Renaming a constant therefore also changes the key
 * that is looked up, and files using the old text no longer match it.
 */
#pragma once

/// The keys that the code and the files of the game agree on. Files may use others as well.
namespace Varnook::Variant::VariantKeys {

// The # operator turns the argument into a literal: VARIANT_KEY(Storage__GroundMaterial) defines
// an array Storage__GroundMaterial holding "Storage__GroundMaterial". Being inline, each array is
// one object shared by all sources that include the header, and the #undef at the end keeps the
// macro out of them.
#define VARIANT_KEY(name) inline constexpr char name[] = #name

VARIANT_KEY(Construction__Color__Blueprint_Common);
VARIANT_KEY(Construction__Color__Blueprint_Common_Overlay);
VARIANT_KEY(Construction__Color__Blueprint_Exclusive);
VARIANT_KEY(Construction__Color__Blueprint_Exclusive_Overlay);
VARIANT_KEY(Factory__Forest__GroundMaterial);
VARIANT_KEY(Factory__FX__CashFX);
VARIANT_KEY(Storage__GroundMaterial);
VARIANT_KEY(UI__Event__BannerSprite);
VARIANT_KEY(UI__Event__MainPopupContainerSprite);
VARIANT_KEY(UI__Main__Text__Color_Bad);
VARIANT_KEY(UI__Main__Text__Color_Details);
VARIANT_KEY(UI__Main__Text__Color_FromTo_A);
VARIANT_KEY(UI__Main__Text__Color_FromTo_Arrow);
VARIANT_KEY(UI__Main__Text__Color_FromTo_B);
VARIANT_KEY(UI__Main__Text__Color_Good);
VARIANT_KEY(UI__Main__Text__Color_Main);
VARIANT_KEY(UI__Main__Text__Color_OnBtn);
VARIANT_KEY(UI__Main__Text__Color_Speech);
VARIANT_KEY(UI__Main__Text__Color_Sub);
VARIANT_KEY(UI__Popup__BGColor);
VARIANT_KEY(UI__Popup__BGColor_Dark);
VARIANT_KEY(UI__Popup__BGColor_Darker);
VARIANT_KEY(UI__Popup__BGColor_Light);
VARIANT_KEY(UI__Popup__BGGradient1_A);
VARIANT_KEY(UI__Popup__BGGradient1_B);
VARIANT_KEY(UI__Popup__ChestOpener__BizChestTemplate);
VARIANT_KEY(UI__Popup__ChestOpener__FreeChestTemplate);
VARIANT_KEY(UI__Popup__ChestOpener__GoldenChestTemplate);
VARIANT_KEY(UI__Popup__MSupTab_Storage_Legendary_Template);
VARIANT_KEY(UI__Popup__MWVInfo_Storage_Legendary_Template);
VARIANT_KEY(UI__Popup__SpeechBGColor);
VARIANT_KEY(UI__Popup__TabLineColor);
VARIANT_KEY(UI__Popup__TitleBGColor);
VARIANT_KEY(UI__Popup__TitleBGColor_Manager);
VARIANT_KEY(UI__Popup__TitleBGColor_Order);

#undef VARIANT_KEY

}  // namespace Varnook::Variant::VariantKeys
