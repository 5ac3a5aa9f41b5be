#pragma once
#include <memory>
#include <string>

#include "engine/core/Service.h"
#include "engine/http/Form.h"
#include "engine/http/ScriptedTransport.h"
#include "engine/http/Transfer.h"

namespace engine {

/// Requests to servers that never block a frame: they are sent and their answers arrive in step 1. Reads follow up to
/// five redirects, posts none; nothing is sent twice.
class Web : public Service {
public:
    using Headers = OrderedMap<std::string, std::string>;

    static Transfer Post(const std::string& url, const Form& form, const Headers& headers = {});
    static Transfer PostBytes(const std::string& url, std::string bytes, const Headers& headers = {});
    static Transfer Get(const std::string& url);
    /// Into a file of the device's data folder, which is replaced only by a whole and successful answer.
    static Transfer GetFile(const std::string& url, std::string_view name);
    static Transfer GetBundle(const std::string& url);

    /// What answers an App without network.
    static ScriptedTransport& Script();

    Web();
    ~Web() override;
    void OnDeliver() override;

private:
    static Transfer Start(std::shared_ptr<Exchange> exchange);

    ScriptedTransport script;
    std::unique_ptr<Transport> network; ///< none in a silent App
};

} // namespace engine
