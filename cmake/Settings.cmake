# What a build can set, and which folder reads it.

set(TIME_ENDPOINT "http://time.timbrex.example/" CACHE STRING
    "The web address that is asked for the time; it answers {\"t\": \"<seconds since 1970>\"}")
target_compile_definitions(services_persistence_time PRIVATE TIME_ENDPOINT="${TIME_ENDPOINT}")

set(PREFERENCES_KEY "q7Kd.2rVx-Wm9uTz" CACHE STRING
    "16 characters that scramble the record of purchases. Never change it: no other key can read what is stored")
target_compile_definitions(services_persistence PRIVATE PREFERENCES_KEY="${PREFERENCES_KEY}")

set(VERSION_NAME "1.0.0" CACHE STRING "The version that players see")
set(VERSION_CODE 1 CACHE STRING "A whole number that grows with every release")
target_compile_definitions(app_world PRIVATE VERSION_NAME="${VERSION_NAME}" VERSION_CODE=${VERSION_CODE})
set(VERSION_YEAR 2026 CACHE STRING "When that version was made: a clock that shows an earlier year is wrong")
target_compile_definitions(services_persistence_time PRIVATE VERSION_YEAR=${VERSION_YEAR})

set(STORE_PAGE "" CACHE STRING "The web address where players get a newer version; none by default")
set_property(SOURCE ${CMAKE_SOURCE_DIR}/src/screens/general/UpdatePopup.cpp
             PROPERTY COMPILE_DEFINITIONS STORE_PAGE="${STORE_PAGE}")

option(DEVELOPMENT "Build for developers: with their tools on the screen" OFF)
set_property(SOURCE ${CMAKE_SOURCE_DIR}/src/utility/presentation/DebugCanvas.cpp
             PROPERTY COMPILE_DEFINITIONS DEVELOPMENT=$<BOOL:${DEVELOPMENT}>)
