#pragma once

namespace Corvane {

/// A constant for each of the texts that the game began with: `Keys::General_OK`. The game itself writes the
/// key, as in `T::Say("General/OK")`, so that a search for it finds who says the text.
struct KeyNames {
  static constexpr const char* Manager_Andrew = "Manager/Andrew";
  static constexpr const char* Manager_Automate = "Manager/Automate";
  static constexpr const char* Manager_BizPoint_Miner = "Manager/BizPoint Miner";
  static constexpr const char* Manager_Brandon = "Manager/Brandon";
  static constexpr const char* Manager_Build_speed = "Manager/Build speed";
  static constexpr const char* Manager_Buy_the_missing_resources_and_level_up =
      "Manager/Buy the missing resources and level up";
  static constexpr const char* Manager_Canting_Managers = "Manager/Canting Managers";
  static constexpr const char* Manager_Cash_Maker = "Manager/Cash Maker";
  static constexpr const char* Manager_Clients_Magnet = "Manager/Clients Magnet";
  static constexpr const char* Manager_Daniel = "Manager/Daniel";
  static constexpr const char* Manager_Darius = "Manager/Darius";
  static constexpr const char* Manager_David = "Manager/David";
  static constexpr const char* Manager_Debarking_Managers = "Manager/Debarking Managers";
  static constexpr const char* Manager_Epic = "Manager/Epic";
  static constexpr const char* Manager_Ethan = "Manager/Ethan";
  static constexpr const char* Manager_Flash_sale_duration = "Manager/Flash sale duration";
  static constexpr const char* Manager_Flash_sale_master = "Manager/Flash sale master";
  static constexpr const char* Manager_Forklift_Managers = "Manager/Forklift Managers";
  static constexpr const char* Manager_Frequency = "Manager/Frequency";
  static constexpr const char* Manager_Gary = "Manager/Gary";
  static constexpr const char* Manager_Get_Managers = "Manager/Get Managers";
  static constexpr const char* Manager_Head_Drivers = "Manager/Head Drivers";
  static constexpr const char* Manager_Hire_More = "Manager/Hire More";
  static constexpr const char* Manager_Increase_build_speed = "Manager/Increase build speed";
  static constexpr const char* Manager_Increase_Workshop_order_value =
      "Manager/Increase Workshop order value";
  static constexpr const char* Manager_Joshua = "Manager/Joshua";
  static constexpr const char* Manager_Larry = "Manager/Larry";
  static constexpr const char* Manager_Legendary = "Manager/Legendary";
  static constexpr const char* Manager_Legendary_card = "Manager/Legendary card";
  static constexpr const char* Manager_Legendary_Factory_income = "Manager/Legendary/Factory income";
  static constexpr const char* Manager_Legendary_Head_of_Sales = "Manager/Legendary/Head of Sales";
  static constexpr const char* Manager_Legendary_Increase_all_machines_income_while_playing =
      "Manager/Legendary/Increase all machines income while playing";
  static constexpr const char* Manager_Legendary_Increase_orders_cash =
      "Manager/Legendary/Increase orders cash";
  static constexpr const char* Manager_Legendary_Lead_Mechanic = "Manager/Legendary/Lead Mechanic";
  static constexpr const char* Manager_Legendary_Mr_Ritchie = "Manager/Legendary/Mr Ritchie";
  static constexpr const char* Manager_Legendary_Ms_Amber = "Manager/Legendary/Ms Amber";
  static constexpr const char* Manager_Legendary_Ms_Evelyn = "Manager/Legendary/Ms Evelyn";
  static constexpr const char* Manager_Legendary_Orders_cash = "Manager/Legendary/Orders cash";
  static constexpr const char* Manager_Legendary_Speed_up__growing_time_of_trees =
      "Manager/Legendary/Speed up  growing time of trees";
  static constexpr const char* Manager_Legendary_Tree_Growing_time = "Manager/Legendary/Tree Growing time";
  static constexpr const char* Manager_Legendary_Tree_Master = "Manager/Legendary/Tree Master";
  static constexpr const char* Manager_Manage_workshop_forklift = "Manager/Manage: workshop forklift";
  static constexpr const char* Manager_Manage_Workshop_storage = "Manager/Manage: Workshop storage";
  static constexpr const char* Manager_Manage_X = "Manager/Manage: X";
  static constexpr const char* Manager_Manager = "Manager/Manager";
  static constexpr const char* Manager_Managers = "Manager/Managers";
  static constexpr const char* Manager_Marketing_Expert = "Manager/Marketing Expert";
  static constexpr const char* Manager_Matthew = "Manager/Matthew";
  static constexpr const char* Manager_Maurice = "Manager/Maurice";
  static constexpr const char* Manager_MAX_quantity = "Manager/MAX quantity";
  static constexpr const char* Manager_Mr_Roger = "Manager/Mr Roger";
  static constexpr const char* Manager_Mrs_Jara = "Manager/Mrs Jara";
  static constexpr const char* Manager_Ms_Aiko = "Manager/Ms Aiko";
  static constexpr const char* Manager_Ms_Ashley = "Manager/Ms Ashley";
  static constexpr const char* Manager_Ms_Betty = "Manager/Ms Betty";
  static constexpr const char* Manager_Ms_Debra = "Manager/Ms Debra";
  static constexpr const char* Manager_Ms_Hannah = "Manager/Ms Hannah";
  static constexpr const char* Manager_Ms_Karen = "Manager/Ms Karen";
  static constexpr const char* Manager_Ms_Megan = "Manager/Ms Megan";
  static constexpr const char* Manager_Ms_Rachel = "Manager/Ms Rachel";
  static constexpr const char* Manager_Not_Enough_Resources = "Manager/Not Enough Resources";
  static constexpr const char* Manager_Order_BizPoints = "Manager/Order BizPoints";
  static constexpr const char* Manager_Order_cash = "Manager/Order cash";
  static constexpr const char* Manager_Order_MAX_CAP = "Manager/Order MAX CAP";
  static constexpr const char* Manager_Order_wait_time = "Manager/Order wait time";
  static constexpr const char* Manager_Production_Managers = "Manager/Production Managers";
  static constexpr const char* Manager_Production_Managers_Desc = "Manager/Production Managers Desc";
  static constexpr const char* Manager_Rare = "Manager/Rare";
  static constexpr const char* Manager_Reduce_building_materials = "Manager/Reduce building materials";
  static constexpr const char* Manager_Require_X = "Manager/Require X";
  static constexpr const char* Manager_Require_0_Logs_transported = "Manager/Require {0} Logs transported";
  static constexpr const char* Manager_Require_0_orders_processed = "Manager/Require {0} orders processed";
  static constexpr const char* Manager_Require_0_products_packaged = "Manager/Require {0} products packaged";
  static constexpr const char* Manager_Resawing_Managers = "Manager/Resawing Managers";
  static constexpr const char* Manager_Ryan = "Manager/Ryan";
  static constexpr const char* Manager_Sales_Managers = "Manager/Sales Managers";
  static constexpr const char* Manager_Sales_Managers_Desc = "Manager/Sales Managers Desc";
  static constexpr const char* Manager_Samuel = "Manager/Samuel";
  static constexpr const char* Manager_Sanding_Managers = "Manager/Sanding Managers";
  static constexpr const char* Manager_Sean = "Manager/Sean";
  static constexpr const char* Manager_Storage = "Manager/Storage";
  static constexpr const char* Manager_Storage_capacity = "Manager/Storage capacity";
  static constexpr const char* Manager_Storage_Managers = "Manager/Storage Managers";
  static constexpr const char* Manager_Storage_Managers_Desc = "Manager/Storage Managers Desc";
  static constexpr const char* Manager_Super_Managers = "Manager/Super Managers";
  static constexpr const char* Manager_Super_Managers_Desc = "Manager/Super Managers Desc";
  static constexpr const char* Manager_Tyler = "Manager/Tyler";
  static constexpr const char* Manager_Workshop_forklift = "Manager/Workshop forklift";
  static constexpr const char* Manager_Workshop_Managers = "Manager/Workshop Managers";
  static constexpr const char* Manager_X_cards = "Manager/X cards";
  static constexpr const char* Shop_10_hours_offfline_limit = "Shop/10 hours offfline limit";
  static constexpr const char* Shop_3_days_free_trial_then_0_1 = "Shop/3 days free trial, then {0}/{1}";
  static constexpr const char* Shop_AD_FREE = "Shop/AD FREE";
  static constexpr const char* Shop_AD_FREE_for_X = "Shop/AD FREE for X";
  static constexpr const char* Shop_Ad_Tickets = "Shop/Ad Tickets";
  static constexpr const char* Shop_An_amount_of_Money_or_BizPoints = "Shop/An amount of Money or BizPoints";
  static constexpr const char* Shop_Available_for_a_limit_time = "Shop/Available for a limit time";
  static constexpr const char* Shop_BIZ_Chest = "Shop/BIZ Chest";
  static constexpr const char* Shop_Biz_chest_contains = "Shop/Biz chest contains";
  static constexpr const char* Shop_Bonuses = "Shop/Bonuses";
  static constexpr const char* Shop_Cash = "Shop/Cash";
  static constexpr const char* Shop_Chest_Rewards = "Shop/Chest Rewards";
  static constexpr const char* Shop_Chests = "Shop/Chests";
  static constexpr const char* Shop_Collect_managers = "Shop/Collect managers";
  static constexpr const char* Shop_contain = "Shop/contain";
  static constexpr const char* Shop_Daily_Premium_Chest = "Shop/Daily Premium Chest";
  static constexpr const char* Shop_Diamond = "Shop/Diamond";
  static constexpr const char* Shop_Disclaim = "Shop/Disclaim";
  static constexpr const char* Shop_Dont_let_the_Express_Order_behind_the_schedule =
      "Shop/Don't let the Express Order behind the schedule";
  static constexpr const char* Shop_Enjoy_your_VIP_CLUB_membership = "Shop/Enjoy your VIP CLUB membership!";
  static constexpr const char* Shop_EXTRA_BONUSES = "Shop/EXTRA BONUSES";
  static constexpr const char* Shop_Factory_Manager = "Shop/Factory Manager";
  static constexpr const char* Shop_Factory_Manager__Mr_Hurry_supervises_and_keeps___ =
      "Shop/Factory Manager - Mr Hurry supervises and keeps...";
  static constexpr const char* Shop_Free_Chest = "Shop/Free Chest";
  static constexpr const char* Shop_Free_chest_contains = "Shop/Free chest contains";
  static constexpr const char* Shop_Free_Diamonds = "Shop/Free Diamonds";
  static constexpr const char* Shop_Hire = "Shop/Hire";
  static constexpr const char* Shop_HIRE_NOW = "Shop/HIRE NOW!";
  static constexpr const char* Shop_Huge_Pack = "Shop/Huge Pack";
  static constexpr const char* Shop_Instant_Order = "Shop/Instant Order";
  static constexpr const char* Shop_Join_VIP_CLUB_to_get_AD_FREE_and_other_valuable_Bonuses =
      "Shop/Join VIP CLUB to get AD FREE and other valuable Bonuses";
  static constexpr const char* Shop_Keep_your_factory_operate_for_X = "Shop/Keep your factory operate for X";
  static constexpr const char* Shop_Last_Chance = "Shop/Last Chance";
  static constexpr const char* Shop_LTE_Offer_1 = "Shop/LTE Offer 1";
  static constexpr const char* Shop_LTE_Offer_2 = "Shop/LTE Offer 2";
  static constexpr const char* Shop_LTE_Offer_3 = "Shop/LTE Offer 3";
  static constexpr const char* Shop_LTE_Offer_4 = "Shop/LTE Offer 4";
  static constexpr const char* Shop_LTE_Offer_5 = "Shop/LTE Offer 5";
  static constexpr const char* Shop_LTE_Offer_BizPoint = "Shop/LTE Offer BizPoint";
  static constexpr const char* Shop_LTE_X_Shop = "Shop/LTE X Shop";
  static constexpr const char* Shop_Marketing_Expert = "Shop/Marketing Expert";
  static constexpr const char* Shop_Materials_Offer = "Shop/Materials Offer";
  static constexpr const char* Shop_Miss_Jeniffer = "Shop/Miss Jeniffer";
  static constexpr const char* Shop_Miss_Jeniffer_will_launch_marketing_campaigns____ =
      "Shop/Miss Jeniffer will launch marketing campaigns ...";
  static constexpr const char* Shop_Mr_Hurry = "Shop/Mr Hurry";
  static constexpr const char* Shop_New_Offer_Available_Shortly = "Shop/New Offer Available Shortly";
  static constexpr const char* Shop_Next_charge = "Shop/Next charge";
  static constexpr const char* Shop_Next_X = "Shop/Next: {X}";
  static constexpr const char* Shop_No_Ads = "Shop/No Ads";
  static constexpr const char* Shop_No_Asd_China_description = "Shop/No Asd China description";
  static constexpr const char* Shop_Not_enough_diamond = "Shop/Not enough diamond";
  static constexpr const char* Shop_Notice = "Shop/Notice";
  static constexpr const char* Shop_Offline_Income = "Shop/Offline Income";
  static constexpr const char* Shop_Offline_limit = "Shop/Offline limit";
  static constexpr const char* Shop_Permanent_Upgrade = "Shop/Permanent Upgrade";
  static constexpr const char* Shop_Plant_Manager = "Shop/Plant Manager";
  static constexpr const char* Shop_Premium_Chest = "Shop/Premium Chest";
  static constexpr const char* Shop_Premium_chest_contains = "Shop/Premium chest contains";
  static constexpr const char* Shop_Production_Managers_cards = "Shop/Production Managers cards";
  static constexpr const char* Shop_Restore = "Shop/Restore";
  static constexpr const char* Shop_Restore_Purchase = "Shop/Restore Purchase";
  static constexpr const char* Shop_Sales_Managers_cards = "Shop/Sales Managers cards";
  static constexpr const char* Shop_SHOP = "Shop/SHOP";
  static constexpr const char* Shop_Small_Pack = "Shop/Small Pack";
  static constexpr const char* Shop_Special_Offer = "Shop/Special Offer";
  static constexpr const char* Shop_Starter_Pack = "Shop/Starter Pack";
  static constexpr const char* Shop_Term_of_Use = "Shop/Term of Use";
  static constexpr const char* Shop_Time_Travel = "Shop/Time Travel";
  static constexpr const char* Shop_Time_travel_boosters_also_reduce_waiting_time_of_workshop_construction_ =
      "Shop/Time travel boosters also reduce waiting time of workshop construction.";
  static constexpr const char* Shop_TRY_FOR_FREE = "Shop/TRY FOR FREE";
  static constexpr const char* Shop_Use_Ad_Tickets_to_skip_Ad_and_get_reward_directly =
      "Shop/Use Ad Tickets to skip Ad and get reward directly";
  static constexpr const char* Shop_VIP_CLUB = "Shop/VIP CLUB";
  static constexpr const char* Shop_Watch_a_video_to_earn_X_diamonds =
      "Shop/Watch a video to earn X diamonds";
  static constexpr const char* Shop_Workshop_Chest = "Shop/Workshop Chest";
  static constexpr const char* Shop_Workshop_chest_contains = "Shop/Workshop chest contains";
  static constexpr const char* Shop_Workshop_Managers_cards = "Shop/Workshop Managers cards";
  static constexpr const char* Shop_X_extra_logs = "Shop/X extra logs";
  static constexpr const char* Shop_X_free_trial_then_Y = "Shop/X free trial, then Y";
  static constexpr const char* Shop_x_Off = "Shop/x% Off";
  static constexpr const char* Shop_x2_Factory_income_forever = "Shop/x2 Factory income forever";
  static constexpr const char* Shop_Xx_Value = "Shop/Xx Value";
  static constexpr const char* Game_Accumulative_MAX_6_hours = "Game/Accumulative MAX 6 hours";
  static constexpr const char* Game_Ad_Campaign = "Game/Ad Campaign";
  static constexpr const char* Game_Cants = "Game/Cants";
  static constexpr const char* Game_Daily_Reward = "Game/Daily Reward";
  static constexpr const char* Game_Do_you_want_to_quit = "Game/Do you want to quit";
  static constexpr const char* Game_Double_Factory_Speed_for_X = "Game/Double Factory Speed for X";
  static constexpr const char* Game_Drying_Room = "Game/Drying Room";
  static constexpr const char* Game_Enjoy_the_game = "Game/Enjoy the game?";
  static constexpr const char* Game_Extra_Logs = "Game/Extra Logs";
  static constexpr const char* Game_Flash_Sale = "Game/Flash Sale";
  static constexpr const char* Game_Follow_us = "Game/Follow us";
  static constexpr const char* Game_Get_X_for_Y = "Game/Get X for Y";
  static constexpr const char* Game_Income = "Game/Income";
  static constexpr const char* Game_Income_X2 = "Game/Income X2";
  static constexpr const char* Game_Income_xX = "Game/Income xX";
  static constexpr const char* Game_Lab = "Game/Lab";
  static constexpr const char* Game_Launch = "Game/Launch";
  static constexpr const char* Game_Launch_a_flash_sale_campaign_to_receive_new_orders_continuously_for_X =
      "Game/Launch a flash sale campaign to receive new orders continuously for X";
  static constexpr const char* Game_Launch_an_advertising_campaign_to_X2_income_for_1_hour_ =
      "Game/Launch an advertising campaign to X2 income for 1 hour.";
  static constexpr const char* Game_Level = "Game/Level";
  static constexpr const char* Game_Level_Up = "Game/Level Up";
  static constexpr const char* Game_Lv__X = "Game/Lv. X";
  static constexpr const char* Game_Max_Level = "Game/Max Level";
  static constexpr const char* Game_More_Logs = "Game/More Logs";
  static constexpr const char* Game_Next_reward_available_in_X = "Game/Next reward available in X";
  static constexpr const char* Game_Offline_Bonus = "Game/Offline Bonus";
  static constexpr const char* Game_Packaging = "Game/Packaging";
  static constexpr const char* Game_Please_take_a_moment_to_rate_it_on_the_Play_Store =
      "Game/Please take a moment to rate it on the Play Store";
  static constexpr const char* Game_Prestige_Message = "Game/Prestige Message";
  static constexpr const char* Game_Purchase_a_truck_of_X_logs = "Game/Purchase a truck of X logs";
  static constexpr const char* Game_RATE = "Game/RATE";
  static constexpr const char* Game_Receive_money_from_VIP_Investor_to_build_your_Timbrex_Empire =
      "Game/Receive money from VIP Investor to build your Timbrex Empire!";
  static constexpr const char* Game_Require_X_unlocked = "Game/Require X unlocked!";
  static constexpr const char* Game_Research = "Game/Research";
  static constexpr const char* Game_Returning = "Game/Returning";
  static constexpr const char* Game_Rough_Timbrexs = "Game/Rough Timbrexs";
  static constexpr const char* Game_Settings = "Game/Settings";
  static constexpr const char* Game_Speed_Up = "Game/Speed Up";
  static constexpr const char* Game_There_is_no_ads_available_right_now__Please_try_again =
      "Game/There is no ads available right now. Please try again";
  static constexpr const char* Game_Timbrexs = "Game/Timbrexs";
  static constexpr const char* Game_Travelling = "Game/Travelling";
  static constexpr const char* Game_Update = "Game/Update";
  static constexpr const char* Game_Update_Message = "Game/Update Message";
  static constexpr const char* Game_Upgrade = "Game/Upgrade";
  static constexpr const char* Game_User_ID = "Game/User ID";
  static constexpr const char* Game_VIP = "Game/VIP";
  static constexpr const char* Game_VIP_Investor = "Game/VIP Investor";
  static constexpr const char* Game_Watch_3_RV_to_earn_a_Golden_Chest =
      "Game/Watch 3 RV to earn a Golden Chest!";
  static constexpr const char* Game_Watch_X_RV_to_earn_Y_diamonds = "Game/Watch X RV to earn Y diamonds!";
  static constexpr const char* Game_Welcome_Back = "Game/Welcome Back";
  static constexpr const char* Game_While_away_you_earned = "Game/While away you earned";
  static constexpr const char* Game_x2_Money = "Game/x2 Money";
  static constexpr const char* Game_x2_Speed = "Game/x2 Speed";
  static constexpr const char* Game_x0_lvl = "Game/x{0} lvl";
  static constexpr const char* Game_You_seem_to_be_offline__Please_check_you_network_connection_ =
      "Game/You seem to be offline. Please check you network connection.";
  static constexpr const char* Game_You_were_away_for_X__Your_factory_keeps_operating_when_youre_offline =
      "Game/You were away for X. Your factory keeps operating when you're offline";
  static constexpr const char* Game_Youve_been_away_for_X_but_your_factory_only_operated_for_Y =
      "Game/You've been away for X but your factory only operated for Y";
  static constexpr const char* Game_ZUMO_Timbrex = "Game/ZUMO Timbrex";
  static constexpr const char* Game_Xhour_limit = "Game/{X}hour limit";
  static constexpr const char* Workshop_Available_for = "Workshop/Available for";
  static constexpr const char* Workshop_Build_speed = "Workshop/Build speed";
  static constexpr const char* Workshop_Build_time = "Workshop/Build time";
  static constexpr const char* Workshop_Build_time_left = "Workshop/Build time left";
  static constexpr const char* Workshop_Building___ = "Workshop/Building...";
  static constexpr const char* Workshop_Built = "Workshop/Built";
  static constexpr const char* Workshop_Collect_Rewards = "Workshop/Collect Rewards";
  static constexpr const char* Workshop_CollectNailsPaints = "Workshop/CollectNailsPaints";
  static constexpr const char* Workshop_Complete = "Workshop/Complete";
  static constexpr const char* Workshop_Complete_Workshop_to_build_wooden_houses_and_earn_reputations =
      "Workshop/Complete Workshop to build wooden houses and earn reputations";
  static constexpr const char* Workshop_Construction_progress = "Workshop/Construction progress";
  static constexpr const char* Workshop_Do_you_really_want_to_cancel_the_build =
      "Workshop/Do you really want to cancel the build?";
  static constexpr const char* Workshop_Ethan = "Workshop/Ethan";
  static constexpr const char* Workshop_Express_order = "Workshop/Express order";
  static constexpr const char* Workshop_Express_time_left = "Workshop/Express time left";
  static constexpr const char* Workshop_Express_time_up = "Workshop/Express time up";
  static constexpr const char* Workshop_Forklift_Managers = "Workshop/Forklift Managers";
  static constexpr const char* Workshop_Hire_workshop_managers_to_build_efficiently =
      "Workshop/Hire workshop managers to build efficiently";
  static constexpr const char* Workshop_Increase_build_speed = "Workshop/Increase build speed";
  static constexpr const char* Workshop_Increase_Workshop_order_value =
      "Workshop/Increase Workshop order value";
  static constexpr const char* Workshop_Manage_Workshop_forklift = "Workshop/Manage: Workshop forklift";
  static constexpr const char* Workshop_Manage_Workshop_storage = "Workshop/Manage: Workshop storage";
  static constexpr const char* Workshop_Material_Required = "Workshop/Material Required";
  static constexpr const char* Workshop_Materials = "Workshop/Materials";
  static constexpr const char* Workshop_More_Capacity = "Workshop/More Capacity";
  static constexpr const char* Workshop_Mr__Roger = "Workshop/Mr. Roger";
  static constexpr const char* Workshop_Ms__Debra = "Workshop/Ms. Debra";
  static constexpr const char* Workshop_Ms__Karen = "Workshop/Ms. Karen";
  static constexpr const char* Workshop_Nail_Pack = "Workshop/Nail Pack";
  static constexpr const char* Workshop_Order_Detail = "Workshop/Order Detail";
  static constexpr const char* Workshop_Order_Progress = "Workshop/Order Progress";
  static constexpr const char* Workshop_Order_value = "Workshop/Order value";
  static constexpr const char* Workshop_OrderStuck = "Workshop/OrderStuck";
  static constexpr const char* Workshop_Paint_Bucket = "Workshop/Paint Bucket";
  static constexpr const char* Workshop_Potential_Rewards = "Workshop/Potential Rewards";
  static constexpr const char* Workshop_Reduce_building_materials = "Workshop/Reduce building materials";
  static constexpr const char* Workshop_Refresh_Orders = "Workshop/Refresh Orders";
  static constexpr const char* Workshop_Reputation = "Workshop/Reputation";
  static constexpr const char* Workshop_Require_X = "Workshop/Require X";
  static constexpr const char* Workshop_Require_X_unlocked = "Workshop/Require X unlocked!";
  static constexpr const char* Workshop_Required_Materials_X = "Workshop/Required Materials: X";
  static constexpr const char* Workshop_Rough_timbrexs_and_timbrexs_can_be_used_to_build_Workshop_too =
      "Workshop/Rough timbrexs and timbrexs can be used to build Workshop too";
  static constexpr const char* Workshop_Sean = "Workshop/Sean";
  static constexpr const char* Workshop_Stage_X = "Workshop/Stage X";
  static constexpr const char* Workshop_Stage_X_Y = "Workshop/Stage X/Y";
  static constexpr const char* Workshop_Storage = "Workshop/Storage";
  static constexpr const char* Workshop_Time_limit = "Workshop/Time limit";
  static constexpr const char* Workshop_Total_build_time_left = "Workshop/Total build time left";
  static constexpr const char* Workshop_Under_Construction = "Workshop/Under Construction";
  static constexpr const char* Workshop_Workshop = "Workshop/Workshop";
  static constexpr const char* Workshop_Workshop_Area = "Workshop/Workshop Area";
  static constexpr const char* Workshop_Workshop_forklift = "Workshop/Workshop forklift";
  static constexpr const char* Workshop_Workshop_Managers = "Workshop/Workshop Managers";
  static constexpr const char* Workshop_Workshop_Orders = "Workshop/Workshop Orders";
  static constexpr const char* Workshop_Workshop_Storage = "Workshop/Workshop Storage";
  static constexpr const char* Workshop_WSRoughTimbrexs = "Workshop/WSRoughTimbrexs";
  static constexpr const char*
      Workshop_You_can_collect_paint_buckets_and_nail_packs_by_fulfilling_sawmill_orders =
          "Workshop/You can collect paint buckets and nail packs by fulfilling sawmill orders";
  static constexpr const char* Workshop_You_have_to_build_X_first = "Workshop/You have to build X first!";
  static constexpr const char* Workshop_You_havent_unlocked_this_blueprint =
      "Workshop/You haven't unlocked this blueprint";
  static constexpr const char* Tutorial_Boss_the_factory_needs_you_NOW =
      "Tutorial/Boss, the factory needs you NOW!";
  static constexpr const char* Tutorial_BUILD_IT = "Tutorial/BUILD IT!";
  static constexpr const char* Tutorial_But_you_will_earn_much_more_money_with_an_x3_income_bonus =
      "Tutorial/But you will earn much more money with an x3 income bonus!";
  static constexpr const char* Tutorial_Buy_new_Factory_to_x8_your_income =
      "Tutorial/Buy new Factory to x8 your income!";
  static constexpr const char* Tutorial_Coordinate_forklift_to_deliver_materials_for_workshop =
      "Tutorial/Coordinate forklift to deliver materials for workshop";
  static constexpr const char* Tutorial_Coordinate_forklift_to_deliver_products =
      "Tutorial/Coordinate forklift to deliver products";
  static constexpr const char* Tutorial_He_is_tired_of_chasing_his_dream_Building_Timbrex_Empire_ =
      "Tutorial/He is tired of chasing his dream: Building Timbrex Empire.";
  static constexpr const char* Tutorial_Hi_My_name_is_Lisa_Im_your_uncles_secretary_ =
      "Tutorial/Hi, My name is Lisa, I'm your uncle's secretary.";
  static constexpr const char* Tutorial_Hire_3_timbrexjacks_to_harvest_logs =
      "Tutorial/Hire 3 timbrexjacks to harvest logs";
  static constexpr const char* Tutorial_Its_time_to_expand_your_business__Lets_build_new_Workshop =
      "Tutorial/It's time to expand your business. Let's build new Workshop!";
  static constexpr const char* Tutorial_Lets_build_new_Factory_to_grow_your_business =
      "Tutorial/Let's build new Factory to grow your business";
  static constexpr const char* Tutorial_Lets_open_then_build_wooden_houses_to_earn_reputations =
      "Tutorial/Let's open then build wooden houses to earn reputations!";
  static constexpr const char* Tutorial_Look_at_that_log_going = "Tutorial/Look at that log going!";
  static constexpr const char* Tutorial_No_more_timbrex_he_has_decided_to_give_you_the_Factory_ =
      "Tutorial/No more timbrex, he has decided to give you the Factory.";
  static constexpr const char* Tutorial_Please_accept_Workshop_order =
      "Tutorial/Please accept Workshop order";
  static constexpr const char* Tutorial_Please_note_that_your_progress_will_be_reset =
      "Tutorial/Please note that your progress will be reset!";
  static constexpr const char* Tutorial_Purchase_Log_Truck_to_deliver_logs =
      "Tutorial/Purchase Log Truck to deliver logs";
  static constexpr const char* Tutorial_Purchase_new_truck = "Tutorial/Purchase new truck";
  static constexpr const char*
      Tutorial_Remember_that_you_can_collect_paint_buckets_and_nail_packs_by_fulfilling_sawmill_orders =
          "Tutorial/Remember that you can collect paint buckets and nail packs by fulfilling sawmill orders";
  static constexpr const char* Tutorial_Tap_to_hire_Managers = "Tutorial/Tap to hire Managers";
  static constexpr const char* Tutorial_Tap_to_send_Forklift_to_work =
      "Tutorial/Tap to send Forklift to work";
  static constexpr const char* Tutorial_Tap_to_send_Log_Truck_to_work =
      "Tutorial/Tap to send Log Truck to work";
  static constexpr const char* Tutorial_Tap_to_upgrade_BIZ = "Tutorial/Tap to upgrade BIZ";
  static constexpr const char* Tutorial_Tap_to_upgrade_the_Debarker = "Tutorial/Tap to upgrade the Debarker";
  static constexpr const char* Tutorial_Thats_it_Youve_just_exchanged_your_ticket_for_the_reward___ =
      "Tutorial/That's it! You've just exchanged your ticket for the reward...";
  static constexpr const char* Tutorial_The_Factory_needs_constant_cares =
      "Tutorial/The Factory needs constant cares";
  static constexpr const char* Tutorial_The_workshop_construction_is_completed =
      "Tutorial/The workshop construction is completed!";
  static constexpr const char* Tutorial_There_are_several_ADTickets_for_you___ =
      "Tutorial/There are several AD-Tickets for you...";
  static constexpr const char* Tutorial_Tree_dont_plant_themselves = "Tutorial/Tree don't plant themselves";
  static constexpr const char* Tutorial_Unlock_Canting_machine_to_produce_cants =
      "Tutorial/Unlock Canting machine to produce cants";
  static constexpr const char* Tutorial_Unlock_more_machines_to_produce_more_logs =
      "Tutorial/Unlock more machines to produce more logs";
  static constexpr const char* Tutorial_We_have_new_clients = "Tutorial/We have new clients!";
  static constexpr const char* Tutorial_We_have_some_BIZ = "Tutorial/We have some BIZ!";
  static constexpr const char* Tutorial_We_need_to_hire_tree_planters_to_grow_forests =
      "Tutorial/We need to hire tree planters to grow forests!";
  static constexpr const char* Tutorial_Well_done_Please_remember_that_no_worker_no_log =
      "Tutorial/Well done! Please remember that: no worker, no log!";
  static constexpr const char* Tutorial_You_also_keep_your_managers_reputations_diamonds_and_bizpoints =
      "Tutorial/You also keep your managers, reputations, diamonds and bizpoints";
  static constexpr const char* Tutorial_You_have_shown_your_talent_in_managing_the_Factory =
      "Tutorial/You have shown your talent in managing the Factory!";
  static constexpr const char* Tutorial_You_need_to_collect_X_cants_first =
      "Tutorial/You need to collect X cants first";
  static constexpr const char*
      Tutorial_You_receive_1_premium_chest_as_a_reward_every_time_you_buy_a_new_factory_ =
          "Tutorial/You receive 1 premium chest as a reward every time you buy a new factory.";
  static constexpr const char* Tutorial_Your_driver_is_distracted = "Tutorial/Your driver is distracted";
  static constexpr const char* Tutorial_Your_driver_is_in_leisure_now__Tap_to_locate_them =
      "Tutorial/Your driver is in leisure now. Tap to locate them";
  static constexpr const char* Tutorial_Your_next_goal_is_to_unlock_Canting_machine =
      "Tutorial/Your next goal is to unlock Canting machine";
  static constexpr const char* Customer_Alright___Ill_be_back_soon_ = "Customer/Alright...I'll be back soon.";
  static constexpr const char* Customer_Best_deal_of_the_day = "Customer/Best deal of the day!";
  static constexpr const char* Customer_Call_me_when_you_have_some = "Customer/Call me when you have some";
  static constexpr const char* Customer_Come_on = "Customer/Come on";
  static constexpr const char* Customer_Construction_Speech_1 = "Customer/Construction Speech 1";
  static constexpr const char* Customer_Construction_Speech_2 = "Customer/Construction Speech 2";
  static constexpr const char* Customer_Construction_Speech_3 = "Customer/Construction Speech 3";
  static constexpr const char* Customer_Construction_Speech_4 = "Customer/Construction Speech 4";
  static constexpr const char* Customer_Construction_Speech_5 = "Customer/Construction Speech 5";
  static constexpr const char* Customer_Double_value_NOW = "Customer/Double value NOW!";
  static constexpr const char* Customer_Finding_quality_wood_for_my_masterpiece =
      "Customer/Finding quality wood for my masterpiece!";
  static constexpr const char* Customer_Flash_Construction_Speech__Too_Bad =
      "Customer/Flash Construction Speech - Too Bad";
  static constexpr const char* Customer_Flash_Construction_Speech_1 = "Customer/Flash Construction Speech 1";
  static constexpr const char* Customer_Flash_Construction_Speech_2 = "Customer/Flash Construction Speech 2";
  static constexpr const char* Customer_Good_wood_good_house = "Customer/Good wood, good house!";
  static constexpr const char* Customer_I_love_good_logs = "Customer/I love good logs!";
  static constexpr const char* Customer_I_need_some_timbrexs = "Customer/I need some timbrexs";
  static constexpr const char* Customer_I_need_the_best_timbrex_NOW = "Customer/I need the best timbrex NOW!";
  static constexpr const char* Customer_Im_looking_for_cheap_logs = "Customer/I'm looking for cheap logs";
  static constexpr const char* Customer_Im_your_loyal_VIP_customer = "Customer/I'm your loyal VIP customer!";
  static constexpr const char* Customer_James = "Customer/James";
  static constexpr const char* Customer_Jessica = "Customer/Jessica";
  static constexpr const char* Customer_Liam = "Customer/Liam";
  static constexpr const char* Customer_Madison = "Customer/Madison";
  static constexpr const char* Customer_Michael = "Customer/Michael";
  static constexpr const char* Customer_More_wood_more_money = "Customer/More wood, more money!";
  static constexpr const char* Customer_Mr_Cash = "Customer/Mr Cash";
  static constexpr const char* Customer_My_final_offer = "Customer/My final offer!";
  static constexpr const char* Customer_My_workshop_is_hungry = "Customer/My workshop is hungry!";
  static constexpr const char* Customer_No_one_can_beat_my_offer = "Customer/No one can beat my offer!";
  static constexpr const char* Customer_Nooo_way = "Customer/Nooo way!";
  static constexpr const char* Customer_Ooops = "Customer/Ooops!";
  static constexpr const char* Customer_Ooops_You_ignore_your_loyal_customer =
      "Customer/Ooops! You ignore your loyal customer!!!";
  static constexpr const char* Customer_Really_I_will_miss_the_deadline_ =
      "Customer/Really? I will miss the deadline.";
  static constexpr const char* Customer_Seriously = "Customer/Seriously???";
  static constexpr const char* Customer_Time_to_renovate_my_cabin = "Customer/Time to renovate my cabin";
  static constexpr const char* Customer_Unbelievable_deal = "Customer/Unbelievable deal!";
  static constexpr const char* Customer_Unbelievable = "Customer/Unbelievable!";
  static constexpr const char* Customer_Wanna_my_special_deal = "Customer/Wanna my special deal?";
  static constexpr const char* Customer_You_cant_deny_a_skilled_carpenter =
      "Customer/You can't deny a skilled carpenter!";
  static constexpr const char* Customer_Youre_kidding = "Customer/You're kidding";
  static constexpr const char* General_Activated = "General/Activated";
  static constexpr const char* General_And = "General/And";
  static constexpr const char* General_App_Tracking_Message = "General/App Tracking Message";
  static constexpr const char* General_Back = "General/Back";
  static constexpr const char* General_BizPoint = "General/BizPoint";
  static constexpr const char* General_Claim = "General/Claim";
  static constexpr const char* General_Claim_x0 = "General/Claim x{0}";
  static constexpr const char* General_Collect = "General/Collect";
  static constexpr const char* General_Continue = "General/Continue";
  static constexpr const char* General_Diamond = "General/Diamond";
  static constexpr const char* General_Free = "General/Free";
  static constexpr const char* General_Gems = "General/Gems";
  static constexpr const char* General_Get = "General/Get";
  static constexpr const char* General_Join = "General/Join";
  static constexpr const char* General_Languages = "General/Languages";
  static constexpr const char* General_Later = "General/Later";
  static constexpr const char* General_Launch = "General/Launch";
  static constexpr const char* General_Max = "General/Max";
  static constexpr const char* General_Money = "General/Money";
  static constexpr const char* General_New = "General/New";
  static constexpr const char* General_No = "General/No";
  static constexpr const char* General_No_thanks = "General/No thanks";
  static constexpr const char* General_Off = "General/Off";
  static constexpr const char* General_OK = "General/OK";
  static constexpr const char* General_On = "General/On";
  static constexpr const char* General_Oops = "General/Oops";
  static constexpr const char* General_Open = "General/Open";
  static constexpr const char* General_Quit = "General/Quit";
  static constexpr const char* General_Remaining = "General/Remaining";
  static constexpr const char* General_Reputation = "General/Reputation";
  static constexpr const char* General_Require_network_connection = "General/Require network connection";
  static constexpr const char* General_Retry = "General/Retry";
  static constexpr const char* General_Select = "General/Select";
  static constexpr const char* General_Selected = "General/Selected";
  static constexpr const char* General_Skip_X = "General/Skip X";
  static constexpr const char* General_Special = "General/Special";
  static constexpr const char* General_Thank_you = "General/Thank you";
  static constexpr const char* General_Unlock = "General/Unlock";
  static constexpr const char* General_White_Space = "General/White Space";
  static constexpr const char* General_Yes = "General/Yes";
  static constexpr const char* Order_Accept = "Order/Accept";
  static constexpr const char* Order_Auto_order = "Order/Auto order";
  static constexpr const char* Order_Available = "Order/Available";
  static constexpr const char* Order_Available_in_0 = "Order/Available in {0}";
  static constexpr const char* Order_Biz_Points = "Order/Biz Points";
  static constexpr const char* Order_Cancel = "Order/Cancel";
  static constexpr const char* Order_Capacity = "Order/Capacity";
  static constexpr const char* Order_COMPLETED = "Order/COMPLETED";
  static constexpr const char* Order_Delivering = "Order/Delivering";
  static constexpr const char* Order_Delivery = "Order/Delivery";
  static constexpr const char* Order_Estimated_Value = "Order/Estimated Value";
  static constexpr const char* Order_Get_new_orders_instantly = "Order/Get new orders instantly!";
  static constexpr const char* Order_Good_deal = "Order/Good deal!";
  static constexpr const char* Order_IN_DELIVERY = "Order/IN DELIVERY";
  static constexpr const char* Order_Make_more_products_for_customers =
      "Order/Make more products for customers";
  static constexpr const char* Order_N_A = "Order/N/A";
  static constexpr const char* Order_New_Orders = "Order/New Orders";
  static constexpr const char* Order_New_orders_available_in_X = "Order/New orders available in X";
  static constexpr const char* Order_Order_detail = "Order/Order detail";
  static constexpr const char* Order_Order_Status = "Order/Order Status";
  static constexpr const char* Order_Order_value = "Order/Order value";
  static constexpr const char* Order_Our_stock_is_empty = "Order/Our stock is empty!";
  static constexpr const char* Order_Queue = "Order/Queue";
  static constexpr const char* Order_Queued = "Order/Queued";
  static constexpr const char* Order_Reached_Timbrex_capacity_limit = "Order/Reached Timbrex capacity limit";
  static constexpr const char* Order_Reject = "Order/Reject";
  static constexpr const char* Order_Rejected = "Order/Rejected";
  static constexpr const char* Order_Require_Lv_x = "Order/Require Lv.{x}";
  static constexpr const char* Order_Status = "Order/Status";
  static constexpr const char* Order_Subscription_Contract = "Order/Subscription Contract";
  static constexpr const char* Order_Timbrex_Order = "Order/Timbrex Order";
  static constexpr const char* Order_Total_products = "Order/Total products";
  static constexpr const char* Order_Value = "Order/Value";
  static constexpr const char* Order_Waiting_for_another_order_to_be_completed =
      "Order/Waiting for another order to be completed";
  static constexpr const char* Order_Waiting_for_workshop_stage_X_completion =
      "Order/Waiting for workshop stage X completion";
  static constexpr const char* Order_Warehouse = "Order/Warehouse";
  static constexpr const char* Order_Workshop_order = "Order/Workshop order";
  static constexpr const char* Order_x2_Value = "Order/x2 Value";
  static constexpr const char* Order_Your_Workshop_storage_has_reached_X_capacity =
      "Order/Your Workshop storage has reached X capacity";
  static constexpr const char* Machine_Build = "Machine/Build";
  static constexpr const char* Machine_Build_more_machines_to_process_more_logs_and_dominate_the_market =
      "Machine/Build more machines to process more logs and dominate the market!";
  static constexpr const char* Machine_Canting = "Machine/Canting";
  static constexpr const char* Machine_Canting_Machine = "Machine/Canting Machine";
  static constexpr const char* Machine_Cut_cants_into_rough_timbrexs_ =
      "Machine/Cut cants into rough timbrexs.";
  static constexpr const char* Machine_Debarker = "Machine/Debarker";
  static constexpr const char* Machine_Debarkers = "Machine/Debarkers";
  static constexpr const char* Machine_Equipped_with_advanced_blade_it_allows_to_process_bigger_logs_ =
      "Machine/Equipped with advanced blade, it allows to process bigger logs.";
  static constexpr const char* Machine_Equipped_with_powerful_engine_it_cut_cants_faster_ =
      "Machine/Equipped with powerful engine, it cut cants faster.";
  static constexpr const char* Machine_Evolve = "Machine/Evolve";
  static constexpr const char* Machine_Income = "Machine/Income";
  static constexpr const char* Machine_Increase_Machine_Income = "Machine/Increase Machine Income";
  static constexpr const char* Machine_Increase_Machine_Speed = "Machine/Increase Machine Speed";
  static constexpr const char* Machine_Locked = "Machine/Locked";
  static constexpr const char* Machine_Machines = "Machine/Machines";
  static constexpr const char* Machine_Milling_Line_X = "Machine/Milling Line X";
  static constexpr const char* Machine_Optimize_X = "Machine/Optimize {X}";
  static constexpr const char* Machine_Process_round_logs_into_cants_foursided_logs_ =
      "Machine/Process round logs into cants (four-sided logs).";
  static constexpr const char* Machine_Processing = "Machine/Processing";
  static constexpr const char* Machine_Remove_bark_from_logs_ = "Machine/Remove bark from logs.";
  static constexpr const char* Machine_Require_Machine_Level_X = "Machine/Require Machine Level {X}";
  static constexpr const char* Machine_Require_new_factory = "Machine/Require new factory";
  static constexpr const char* Machine_Require_previous_machine = "Machine/Require previous machine";
  static constexpr const char* Machine_Resaw_Machine = "Machine/Resaw Machine";
  static constexpr const char* Machine_Resawing = "Machine/Resawing";
  static constexpr const char* Machine_Sanding = "Machine/Sanding";
  static constexpr const char* Machine_Sanding_Machine = "Machine/Sanding Machine";
  static constexpr const char* Machine_Smoothem_all_with_powerful_Motor =
      "Machine/Smooth'em all with powerful Motor!";
  static constexpr const char* Machine_Turn_large_logs_into_masterpieces_ =
      "Machine/Turn large logs into masterpieces.";
  static constexpr const char* Machine_Turn_rough_timbrexs_into_smooth_timbrexs_ =
      "Machine/Turn rough timbrexs into smooth timbrexs.";
  static constexpr const char* Machine_With_speed_controller_it_serves_you_on_demand_ =
      "Machine/With speed controller, it serves you on demand.";
  static constexpr const char* Machine_With_strong_structure_it_processes_logs_more_efficiently_ =
      "Machine/With strong structure, it processes logs more efficiently.";
  static constexpr const char* Machine_With_upgraded_motor_it_debarks_more_efficiently_ =
      "Machine/With upgraded motor, it debarks more efficiently.";
  static constexpr const char* Machine_You_need_to_buy_new_factory = "Machine/You need to buy new factory";
  static constexpr const char* Machine_You_need_to_unlock_previous_machines =
      "Machine/You need to unlock previous machines";
  static constexpr const char* Mission_Collect_cards = "Mission/Collect cards";
  static constexpr const char* Mission_Collect_X = "Mission/Collect X";
  static constexpr const char* Mission_Collect_X_nail_packs = "Mission/Collect X nail packs";
  static constexpr const char* Mission_Collect_X_paint_buckets = "Mission/Collect X paint buckets";
  static constexpr const char* Mission_Complete_missions_to_earn_great_rewards =
      "Mission/Complete missions to earn great rewards";
  static constexpr const char* Mission_Complete_orders = "Mission/Complete orders";
  static constexpr const char* Mission_Complete_Workshop_Stage_X = "Mission/Complete Workshop Stage X";
  static constexpr const char* Mission_Complete_X_orders = "Mission/Complete X orders";
  static constexpr const char* Mission_Complete_X_Workshop_orders = "Mission/Complete X Workshop orders";
  static constexpr const char* Mission_Earn_Bizpoints = "Mission/Earn Bizpoints";
  static constexpr const char* Mission_Earn_cash = "Mission/Earn cash";
  static constexpr const char* Mission_Evolve_X = "Mission/Evolve X";
  static constexpr const char* Mission_Harvest_X_trees = "Mission/Harvest X trees";
  static constexpr const char* Mission_Hire_X_Level_Y_managers = "Mission/Hire X Level Y managers";
  static constexpr const char* Mission_Hire_X_workers = "Mission/Hire X workers";
  static constexpr const char* Mission_Level_up_X = "Mission/Level up X";
  static constexpr const char* Mission_Level_up_X_to_Level_Y = "Mission/Level up X to Level Y";
  static constexpr const char* Mission_Missions = "Mission/Missions";
  static constexpr const char* Mission_No_mission_is_available = "Mission/No mission is available!";
  static constexpr const char* Mission_Open_chests = "Mission/Open chests";
  static constexpr const char* Mission_Open_free_chests_X_times = "Mission/Open free chests X times";
  static constexpr const char* Mission_Open_premium_chests_X_times = "Mission/Open premium chests X times";
  static constexpr const char* Mission_piece_set = "Mission/piece set";
  static constexpr const char* Mission_Plant_X_trees = "Mission/Plant X trees";
  static constexpr const char* Mission_Produce_products = "Mission/Produce products";
  static constexpr const char* Mission_Produce_X_Y = "Mission/Produce X Y";
  static constexpr const char* Mission_Purchase_Forest_X = "Mission/Purchase Forest X";
  static constexpr const char* Mission_Purchase_X = "Mission/Purchase X";
  static constexpr const char* Mission_Reward = "Mission/Reward";
  static constexpr const char* Mission_Unlock_X = "Mission/Unlock X";
  static constexpr const char* Mission_Upgrade_Biz_X_times = "Mission/Upgrade Biz X times";
  static constexpr const char* Factory_F1__Description = "Factory/F1 - Description";
  static constexpr const char* Factory_F1__Name = "Factory/F1 - Name";
  static constexpr const char* Factory_F10__Description = "Factory/F10 - Description";
  static constexpr const char* Factory_F10__Name = "Factory/F10 - Name";
  static constexpr const char* Factory_F11__Description = "Factory/F11 - Description";
  static constexpr const char* Factory_F11__Name = "Factory/F11 - Name";
  static constexpr const char* Factory_F12__Description = "Factory/F12 - Description";
  static constexpr const char* Factory_F12__Name = "Factory/F12 - Name";
  static constexpr const char* Factory_F13__Description = "Factory/F13 - Description";
  static constexpr const char* Factory_F13__Name = "Factory/F13 - Name";
  static constexpr const char* Factory_F14__Description = "Factory/F14 - Description";
  static constexpr const char* Factory_F14__Name = "Factory/F14 - Name";
  static constexpr const char* Factory_F2__Description = "Factory/F2 - Description";
  static constexpr const char* Factory_F2__Name = "Factory/F2 - Name";
  static constexpr const char* Factory_F3__Description = "Factory/F3 - Description";
  static constexpr const char* Factory_F3__Name = "Factory/F3 - Name";
  static constexpr const char* Factory_F4__Description = "Factory/F4 - Description";
  static constexpr const char* Factory_F4__Name = "Factory/F4 - Name";
  static constexpr const char* Factory_F5__Description = "Factory/F5 - Description";
  static constexpr const char* Factory_F5__Name = "Factory/F5 - Name";
  static constexpr const char* Factory_F6__Description = "Factory/F6 - Description";
  static constexpr const char* Factory_F6__Name = "Factory/F6 - Name";
  static constexpr const char* Factory_F7__Description = "Factory/F7 - Description";
  static constexpr const char* Factory_F7__Name = "Factory/F7 - Name";
  static constexpr const char* Factory_F8__Description = "Factory/F8 - Description";
  static constexpr const char* Factory_F8__Name = "Factory/F8 - Name";
  static constexpr const char* Factory_F9__Description = "Factory/F9 - Description";
  static constexpr const char* Factory_F9__Name = "Factory/F9 - Name";
  static constexpr const char* Factory_Hidden_Sawmill = "Factory/Hidden Sawmill";
  static constexpr const char* Factory_New_Factory_coming_soon = "Factory/New Factory coming soon!";
  static constexpr const char* Event_About_1 = "Event/About 1";
  static constexpr const char* Event_About_2 = "Event/About 2";
  static constexpr const char* Event_About_3 = "Event/About 3";
  static constexpr const char* Event_About_4 = "Event/About 4";
  static constexpr const char* Event_Build_X_to_unlock_limited_time_Events =
      "Event/Build X to unlock limited time Events";
  static constexpr const char* Event_Collect_rewards = "Event/Collect rewards";
  static constexpr const char* Event_Ends_in = "Event/Ends in";
  static constexpr const char* Event_Enter = "Event/Enter";
  static constexpr const char* Event_Join_and_complete_X_event_to_earn_valuable_rewards =
      "Event/Join and complete X event to earn valuable rewards";
  static constexpr const char* Event_Milestone = "Event/Milestone";
  static constexpr const char* Event_Milestone_X = "Event/Milestone X";
  static constexpr const char* Event_Returning_Head_Factory = "Event/Returning Head Factory";
  static constexpr const char* Event_Rewards = "Event/Rewards";
  static constexpr const char* Event_Rewards_can_be_claimed_after_the_event =
      "Event/Rewards can be claimed after the event";
  static constexpr const char* Event_Starts_in = "Event/Starts in";
  static constexpr const char* Event_Traveling_to_X = "Event/Traveling to X";
  static constexpr const char* Event_Wild_West = "Event/Wild West";
  static constexpr const char* Event_Wild_West_desc = "Event/Wild West desc";
  static constexpr const char* Event_X_Event = "Event/X Event";
  static constexpr const char* Event_X_Event_Rewards = "Event/X Event Rewards";
  static constexpr const char* Event_XEvent = "Event/XEvent";
  static constexpr const char* Forest_Area_ = "Forest/Area: ???";
  static constexpr const char* Forest_Area_Xha = "Forest/Area: Xha";
  static constexpr const char* Forest_Ash = "Forest/Ash";
  static constexpr const char* Forest_Buy = "Forest/Buy";
  static constexpr const char* Forest_Cedar = "Forest/Cedar";
  static constexpr const char* Forest_Cherry = "Forest/Cherry";
  static constexpr const char* Forest_Fir = "Forest/Fir";
  static constexpr const char* Forest_Forest = "Forest/Forest";
  static constexpr const char* Forest_Forests = "Forest/Forests";
  static constexpr const char* Forest_Green_em_all_Purchase_more_lands_to_expand_your_forests =
      "Forest/Green 'em all! Purchase more lands to expand your forests!";
  static constexpr const char* Forest_Growing_time = "Forest/Growing time";
  static constexpr const char* Forest_Maple = "Forest/Maple";
  static constexpr const char* Forest_Mature_trees = "Forest/Mature trees";
  static constexpr const char* Forest_Oak = "Forest/Oak";
  static constexpr const char* Forest_Pine = "Forest/Pine";
  static constexpr const char* Forest_Require_forest_X_to_be_unlocked =
      "Forest/Require forest X to be unlocked!";
  static constexpr const char* Forest_Saplings = "Forest/Saplings";
  static constexpr const char* Forest_Select_Tree = "Forest/Select Tree";
  static constexpr const char* Forest_Tree = "Forest/Tree";
  static constexpr const char* Forest_Tree_Species = "Forest/Tree Species";
  static constexpr const char* Forest_Walnut = "Forest/Walnut";
  static constexpr const char* Biz_Big_order = "Biz/Big order";
  static constexpr const char* Biz_BIZ_Upgrades = "Biz/BIZ Upgrades";
  static constexpr const char* Biz_BizPoint_Mining = "Biz/BizPoint Mining";
  static constexpr const char* Biz_Cash_Maker = "Biz/Cash Maker";
  static constexpr const char* Biz_Clients_Magnet = "Biz/Clients Magnet";
  static constexpr const char* Biz_Flash_sale_plus = "Biz/Flash sale plus";
  static constexpr const char* Biz_Flash_Sales = "Biz/Flash Sales";
  static constexpr const char* Biz_Increase_Flash_Sale_duration_by_X =
      "Biz/Increase Flash Sale duration by X";
  static constexpr const char* Biz_Increase_order_BizPoint = "Biz/Increase order BizPoint";
  static constexpr const char* Biz_Increase_orders_cash_by_X = "Biz/Increase orders cash by X";
  static constexpr const char* Biz_Increase_orders_max_capacity_by_X =
      "Biz/Increase orders max capacity by X";
  static constexpr const char* Biz_Marketing_Expert = "Biz/Marketing Expert";
  static constexpr const char* Biz_Medium_order = "Biz/Medium order";
  static constexpr const char* Biz_Order_BP = "Biz/Order BP";
  static constexpr const char* Biz_Order_cash = "Biz/Order cash";
  static constexpr const char* Biz_Order_MAX_CAP = "Biz/Order MAX CAP";
  static constexpr const char* Biz_Order_wait = "Biz/Order wait";
  static constexpr const char* Biz_Reduce_order_wait_time_by_X = "Biz/Reduce order wait time by X";
  static constexpr const char* Biz_Small_order = "Biz/Small order";
  static constexpr const char*
      Biz_Spend_your_hardearned_Biz_Points_wisely_to_boost_the_Factory_income_permanently_ =
          "Biz/Spend your hard-earned Biz Points wisely to boost the Factory income permanently.";
  static constexpr const char* Settings_Cannot_send_feedback__Please_try_again_ =
      "Settings/Cannot send feedback. Please try again.";
  static constexpr const char* Settings_Cloud_save = "Settings/Cloud save";
  static constexpr const char* Settings_Connect = "Settings/Connect";
  static constexpr const char* Settings_Connected = "Settings/Connected";
  static constexpr const char* Settings_Copied = "Settings/Copied";
  static constexpr const char* Settings_Copy = "Settings/Copy";
  static constexpr const char* Settings_Email = "Settings/Email";
  static constexpr const char* Settings_Enter_your_message___ = "Settings/Enter your message...";
  static constexpr const char* Settings_Feedback = "Settings/Feedback";
  static constexpr const char* Settings_Phone_Number = "Settings/Phone Number";
  static constexpr const char* Settings_Please_send_us_your_feedbacks_about_the_game =
      "Settings/Please send us your feedbacks about the game!";
  static constexpr const char* Settings_Privacy_Policy = "Settings/Privacy Policy";
  static constexpr const char* Settings_SEND = "Settings/SEND";
  static constexpr const char* Settings_Support = "Settings/Support";
  static constexpr const char* Settings_Thank_you = "Settings/Thank you";
  static constexpr const char* Settings_UID = "Settings/UID";
  static constexpr const char* Settings_User_Term = "Settings/User Term";
  static constexpr const char* Settings_Your_email = "Settings/Your email";
  static constexpr const char* Settings_Your_feedback_has_been_sent = "Settings/Your feedback has been sent";
  static constexpr const char* Settings_Your_Phone_Numer = "Settings/Your Phone Numer";
  static constexpr const char* Time_d = "Time/d";
  static constexpr const char* Time_day = "Time/day";
  static constexpr const char* Time_days = "Time/days";
  static constexpr const char* Time_h = "Time/h";
  static constexpr const char* Time_hour = "Time/hour";
  static constexpr const char* Time_hours = "Time/hours";
  static constexpr const char* Time_m = "Time/m";
  static constexpr const char* Time_min = "Time/min";
  static constexpr const char* Time_mins = "Time/mins";
  static constexpr const char* Time_month = "Time/month";
  static constexpr const char* Time_monthly = "Time/monthly";
  static constexpr const char* Time_s = "Time/s";
  static constexpr const char* Time_sec = "Time/sec";
  static constexpr const char* Time_secs = "Time/secs";
  static constexpr const char* Time_week = "Time/week";
  static constexpr const char* Time_weekly = "Time/weekly";
  static constexpr const char* Blueprint_Blueprint = "Blueprint/Blueprint";
  static constexpr const char* Blueprint_Blueprints = "Blueprint/Blueprints";
  static constexpr const char* Blueprint_Bungalow = "Blueprint/Bungalow";
  static constexpr const char* Blueprint_Chalet = "Blueprint/Chalet";
  static constexpr const char* Blueprint_Claim_your_mission_reward = "Blueprint/Claim your mission reward";
  static constexpr const char* Blueprint_Cottage = "Blueprint/Cottage";
  static constexpr const char* Blueprint_Log_Cabin = "Blueprint/Log Cabin";
  static constexpr const char* Blueprint_Log_House = "Blueprint/Log House";
  static constexpr const char* Blueprint_Require_mission_Complete_X_workshop_orders =
      "Blueprint/Require mission Complete X workshop orders";
  static constexpr const char* Blueprint_Require_X_workshop_orders_completed =
      "Blueprint/Require X workshop orders completed";
  static constexpr const char* Blueprint_Some_money = "Blueprint/Some money";
  static constexpr const char* Blueprint_Unlock_new_blueprints_then_build_more_houses_and_earn_higher_value =
      "Blueprint/Unlock new blueprints then build more houses and earn higher value";
  static constexpr const char* Blueprint_Wooden_Villa = "Blueprint/Wooden Villa";
  static constexpr const char* Blueprint_X_chance_to_receive_this_reward =
      "Blueprint/X% chance to receive this reward";
  static constexpr const char* Vehicle_Capacity = "Vehicle/Capacity";
  static constexpr const char* Vehicle_Forklift = "Vehicle/Forklift";
  static constexpr const char* Vehicle_Forklift_Debarkers_to_Log_Storage =
      "Vehicle/Forklift: Debarkers to Log Storage";
  static constexpr const char* Vehicle_Forklift_Log_Storage_to_Sawmill_Lines =
      "Vehicle/Forklift: Log Storage to Sawmill Lines";
  static constexpr const char* Vehicle_Forklift_Log_Yard_to_Debarkers =
      "Vehicle/Forklift: Log Yard to Debarkers";
  static constexpr const char* Vehicle_Forklift_Sawmill_Lines_to_Timbrex_Storage =
      "Vehicle/Forklift: Sawmill Lines to Timbrex Storage";
  static constexpr const char* Vehicle_Forklift_Timbrex_Storage_to_Packaging =
      "Vehicle/Forklift: Timbrex Storage to Packaging";
  static constexpr const char* Vehicle_Log_Truck = "Vehicle/Log Truck";
  static constexpr const char* Vehicle_Log_trucks_Deliver_raw_logs_to_Log_Yard =
      "Vehicle/Log trucks: Deliver raw logs to Log Yard";
  static constexpr const char* Vehicle_Purchase_more = "Vehicle/Purchase more";
  static constexpr const char* Vehicle_Speed = "Vehicle/Speed";
  static constexpr const char*
      Vehicle_Upgrade_and_maintain_your_vehicles_to_transport_materials_efficiently_ =
          "Vehicle/Upgrade and maintain your vehicles to transport materials efficiently.";
  static constexpr const char* Vehicle_Vehicles = "Vehicle/Vehicles";
  static constexpr const char* Notification_Away_forty_eight_hours = "Notification/Away forty eight hours";
  static constexpr const char* Notification_Enough_money_fabric = "Notification/Enough money fabric";
  static constexpr const char* Notification_Enough_money_machine = "Notification/Enough money machine";
  static constexpr const char* Notification_LTE_end_soon = "Notification/LTE end soon";
  static constexpr const char* Notification_LTE_ended = "Notification/LTE ended";
  static constexpr const char* Notification_LTE_free_chest_ready = "Notification/LTE free chest ready";
  static constexpr const char* Notification_LTE_last_chance = "Notification/LTE last chance";
  static constexpr const char* Notification_LTE_order_is_ready = "Notification/LTE order is ready";
  static constexpr const char* Notification_LTE_start = "Notification/LTE start";
  static constexpr const char* Notification_LTE_Timbrex_limit_reached =
      "Notification/LTE Timbrex limit reached";
  static constexpr const char* Notification_Order_is_ready = "Notification/Order is ready";
  static constexpr const char* Notification_Timbrex_limit_reached = "Notification/Timbrex limit reached";
  static constexpr const char*
      Statistics_Analyze_factory_data_then_make_wise_decisions_to_grow_your_Timbrex_Empire =
          "Statistics/Analyze factory data then make wise decisions to grow your Timbrex Empire!";
  static constexpr const char* Statistics_Best_machine = "Statistics/Best machine";
  static constexpr const char* Statistics_Factory_income = "Statistics/Factory income";
  static constexpr const char* Statistics_Gain_per_log = "Statistics/Gain per log";
  static constexpr const char* Statistics_Havesting = "Statistics/Havesting";
  static constexpr const char* Statistics_Least_margin = "Statistics/Least margin";
  static constexpr const char* Statistics_Permanent_Income_Multiplier =
      "Statistics/Permanent Income Multiplier";
  static constexpr const char* Statistics_Planting = "Statistics/Planting";
  static constexpr const char* Statistics_Statistics = "Statistics/Statistics";
  static constexpr const char* Worker_Hire = "Worker/Hire";
  static constexpr const char*
      Worker_Hire_more_workers_train_them_well_to_grow_and_harvest_your_forests_sustainably_ =
          "Worker/Hire more workers, train them well to grow and harvest your forests sustainably.";
  static constexpr const char* Worker_Productivity = "Worker/Productivity";
  static constexpr const char* Worker_Quantity = "Worker/Quantity";
  static constexpr const char* Worker_Timbrexjacks = "Worker/Timbrexjacks";
  static constexpr const char* Worker_Train = "Worker/Train";
  static constexpr const char* Worker_Tree_Planters = "Worker/Tree Planters";
  static constexpr const char* Worker_Workers = "Worker/Workers";
  static constexpr const char* ATT_Advertisements_that_match_your_interests =
      "ATT/Advertisements that match your interests";
  static constexpr const char* ATT_Allow_personalized_ads = "ATT/Allow personalized ads";
  static constexpr const char* ATT_Allow_tracking_on_the_next_screen_for =
      "ATT/Allow tracking on the next screen for";
  static constexpr const char* ATT_An_improved_gameplay_experience_over_time =
      "ATT/An improved gameplay experience over time";
  static constexpr const char* ATT_You_can_always_change_this_option_later_in_the_Settings_app_ =
      "ATT/You can always change this option later in the Settings app.";
  static constexpr const char* Gdpr_I_accept = "Gdpr/I accept";
  static constexpr const char* Gdpr_I_am_16 = "Gdpr/I am 16";
  static constexpr const char* Gdpr_Message = "Gdpr/Message";
  static constexpr const char* Gdpr_ToS_and_Privacy = "Gdpr/ToS and Privacy";
  static constexpr const char* Style_Line_Spacing_0_7 = "Style/Line Spacing 0.7";
  static constexpr const char* Style_PinkSansNormalWeight = "Style/PinkSansNormalWeight";
  static constexpr const char* Style_Scale = "Style/Scale";
};

}  // namespace Corvane
