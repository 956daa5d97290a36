/*
 * Works out what a carousel shows, without touching a widget. DeviceAt maps positions to records
 * of the device list, and ArrangeCards matches the cards at hand to the devices wanted there.
 */
#include "Trailmark/ui/Display/Carousel.h"

namespace Trailmark {

DevInfo DeviceAt(const std::vector<DevInfo>& devices, int current, int centre, int position)
{
    // With current 0 and centre 1, position 0 gives -1 and so an empty record, while position 2
    // gives 1, the next device.
    const int index = current + position - centre;
    return index >= 0 && index < static_cast<int>(devices.size()) ? devices[index] : DevInfo();
}

// Both lists need the same length. Each pass fills only free positions with unused cards, so the
// result uses every card once. Held a, b, c, d and wanted b, c, d, e give 1, 2, 3, 0: three cards
// follow their devices, and card 0 is left for e.
std::vector<int> ArrangeCards(const std::vector<std::string>& held, const std::vector<std::string>& wanted)
{
    constexpr int none = -1;
    const int count = static_cast<int>(held.size());
    std::vector<int> cards(count, none);
    std::vector<bool> used(count, false);

    const auto place = [&](auto suits) {
        for (int position = 0; position < count; ++position) {
            for (int card = 0; card < count && cards[position] == none; ++card) {
                if (!used[card] && suits(position, card)) {
                    cards[position] = card;
                    used[card] = true;
                }
            }
        }
    };
    const auto wants = [&](int position, int card) {
        return !wanted[position].empty() && wanted[position] == held[card];
    };
    place([&](int position, int card) { return position == card && wants(position, card); });
    place(wants);
    place([](int position, int card) { return position == card; });
    place([](int, int) { return true; });
    return cards;
}

} // namespace Trailmark
