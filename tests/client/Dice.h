/*
 * Draws random numbers, points and list entries from one generator, so the same seed and order of
 * calls repeat the same choices.
 */
#pragma once
// Seeded chance.

#include <QtCore/QRandomGenerator>
#include <QtCore/QRect>

class Dice
{
public:
    explicit Dice(quint32 uSeed) : m_generator(uSeed) {}

    // A limit of 0 or less counts as 1 and gives 0.
    int Below(int iLimit) { return m_generator.bounded(std::max(iLimit, 1)); }
    bool OneIn(int iCases) { return Below(iCases) == 0; }
    QPoint In(const QRect& rect)
    {
        return rect.topLeft() + QPoint{Below(rect.width()), Below(rect.height())};
    }

    template <class List>
    auto OneOf(const List& list)
    {
        return list[Below(std::size(list))];
    }

private:
    QRandomGenerator m_generator;
};
