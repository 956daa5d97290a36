#pragma once
// The carousel of a display: a row of cards of which the inner ones are visible. The current device stands in
// the central position, its neighbours in the list beside it.

#include "Trailmark/model/DevInfo.h"

namespace Trailmark {

struct CarouselTraits
{
    int cards = 0; // the first and the last are hidden and hold what the next step brings in
    int centre = 0;
    int centreMode = 0;            // the show mode of the central card
    std::vector<int> fillOrder;    // positions, in the order in which their pictures start
    std::vector<int> refreshOrder; // the same, when an empty carousel is filled from the list's start

    bool IsVisible(int position) const { return position > 0 && position < cards - 1; }
};

// The device that belongs to a position; an empty record beyond the list's ends.
DevInfo DeviceAt(const std::vector<DevInfo>& devices, int current, int centre, int position);

// Which card goes to each position: cards follow their device, so that its pictures play on; the others stay
// where they are as far as they can. Takes the device ids of the cards, and of the positions they shall fill.
std::vector<int> ArrangeCards(const std::vector<std::string>& held, const std::vector<std::string>& wanted);

} // namespace Trailmark
