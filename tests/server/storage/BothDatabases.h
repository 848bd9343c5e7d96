#pragma once
#include <gtest/gtest.h>

#include "tests/TestRuntime.h"
#include "tests/server/storage/PostgresProcess.h"

/// The tests of such a fixture run with a file of SQLite and with a PostgreSQL, which have to behave alike.
class BothDatabases : public testing::TestWithParam<const char*> {
 protected:
  TestSurroundings around;
  std::string database = GetParam() == std::string("SQLite") ? (around.folder / "some accounts.db").string()
                                                             : PostgresProcess::Shared().NewDatabase();
};

#define WITH_BOTH_DATABASES(Fixture)                                               \
  INSTANTIATE_TEST_SUITE_P(Both, Fixture, testing::Values("SQLite", "PostgreSQL"), \
                           [](const auto& kind) { return std::string(kind.param); })
