#pragma once
#include <filesystem>

#include "server/storage/Storage.h"

namespace Corvane::Server {

/// The server used to keep each account in files of its own, and its key beside them. Brings what lies in
/// `folder` into the storage, and puts the files aside, into `folder`/before. Once they are there, nothing is
/// left to do.
void TakeOverEarlierFiles(const std::filesystem::path& folder, Storage& storage);

}  // namespace Corvane::Server
