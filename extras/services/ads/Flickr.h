#pragma once
#include <memory>
#include <string>

namespace engine {
class Texture;
}

/// A picture for advertisements that stand for others: any one that a service has. It stays on the device.
namespace Flickr {

/// The address that answers with a picture; empty: nobody is asked.
std::string& Service();
/// Empty before the first one.
std::string LastDownloadFile();
/// Null without one.
std::shared_ptr<engine::Texture> Current();
/// Gets another one. The service does not hear of the tags.
void Download(const std::string& tags);

}  // namespace Flickr
