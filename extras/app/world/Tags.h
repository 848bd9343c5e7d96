#pragma once

/// The tags by which the code loads groups of assets. Worlds name theirs in files.
namespace Zumo::AssetManager::Tags {

inline constexpr char Shared_UI[] = "Shared/UI";
inline constexpr char Shared_Templates[] = "Shared/Templates";
inline constexpr char Mixed_UI[] = "Mixed/UI";
inline constexpr char Main_UI[] = "Main/UI";
inline constexpr char Main_Machines[] = "Main/Machines";
inline constexpr char Main_Characters[] = "Main/Characters";
inline constexpr char Main_Decors[] = "Main/Decors";
inline constexpr char Main_Vehicles[] = "Main/Vehicles";
inline constexpr char Main_Workshop[] = "Main/Workshop";
inline constexpr char Main_Room_0[] = "Main/Room_0";
inline constexpr char Main_Room_1_4[] = "Main/Room_1_4";
inline constexpr char Main_Room_5_8[] = "Main/Room_5_8";
inline constexpr char Main_Room_9_12[] = "Main/Room_9_12";
inline constexpr char WW_UI[] = "WW/UI";
inline constexpr char WW_Machines[] = "WW/Machines";
inline constexpr char WW_Characters[] = "WW/Characters";
inline constexpr char WW_Decors[] = "WW/Decors";
inline constexpr char WW_Vehicles[] = "WW/Vehicles";
inline constexpr char WW_Room[] = "WW/Room";
inline constexpr char Custom_1[] = "Custom/1";
inline constexpr char Custom_2[] = "Custom/2";
inline constexpr char Custom_3[] = "Custom/3";

/// All of them, in the order of their values.
inline constexpr const char* Names[] = {Custom_1,      Custom_2,       Custom_3,         Main_Characters,
                                        Main_Decors,   Main_Machines,  Main_Room_0,      Main_Room_1_4,
                                        Main_Room_5_8, Main_Room_9_12, Main_UI,          Main_Vehicles,
                                        Main_Workshop, Mixed_UI,       Shared_Templates, Shared_UI,
                                        WW_Characters, WW_Decors,      WW_Machines,      WW_Room,
                                        WW_UI,         WW_Vehicles};

}  // namespace Zumo::AssetManager::Tags
