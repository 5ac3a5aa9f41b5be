#include "game/services/analytics/GoldDecision.h"

#include "game/data/profile/ProfileInfo.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"

namespace game {

void ReportGoldDecision(GAEvent::Category category, GAEvent::Action action) {
    GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                         .SetParameter(category)
                                         .SetParameter(action)
                                         .SetParameter<GAEvent::Label>()
                                         .SetSubject(GAEvent::Subject::PlayerLevel, ProfileInfo::Level())
                                         .SetValue(ProfileInfo::Gold()));
}

} // namespace game
