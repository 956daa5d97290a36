#pragma once
// The main of every test program: a test without a screen runs offscreen, and a warning that no test
// announced with QTest::ignoreMessage fails the program.

#include <QtTest/QtTest>

namespace testsupport {

// How long a condition may take to come true on a busy machine. Qt's five seconds are too few there.
#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
constexpr int PatienceMs = 30'000;
#else
constexpr int PatienceMs = 15'000;
#endif

// As QTest::qWaitFor, with that patience.
template <typename Condition>
bool Eventually(const Condition& condition)
{
    return QTest::qWaitFor(condition, PatienceMs);
}

// The program's name decides the screen: "...ScreenTest" runs on the real one.
int Run(QObject& test, int argc, char** argv);

// Prepares the platform choice; must come before the application is made.
void ChoosePlatform(const char* program);

} // namespace testsupport

// Qt's own wait twice as long again after they have failed, to say how long would have been enough.
#undef QTRY_VERIFY
#undef QTRY_VERIFY2
#undef QTRY_COMPARE
#define QTRY_VERIFY(condition)                                                                               \
    do {                                                                                                     \
        testsupport::Eventually([&] { return static_cast<bool>(condition); });                               \
        QVERIFY(condition);                                                                                  \
    } while (false)
#define QTRY_VERIFY2(condition, message)                                                                     \
    do {                                                                                                     \
        testsupport::Eventually([&] { return static_cast<bool>(condition); });                               \
        QVERIFY2(condition, message);                                                                        \
    } while (false)
#define QTRY_COMPARE(actual, expected)                                                                       \
    do {                                                                                                     \
        testsupport::Eventually([&] { return (actual) == (expected); });                                     \
        QCOMPARE(actual, expected);                                                                          \
    } while (false)

#define TEST_MAIN(TestClass)                                                                                 \
    int main(int argc, char** argv)                                                                          \
    {                                                                                                        \
        testsupport::ChoosePlatform(argv[0]);                                                                \
        QApplication application(argc, argv);                                                                \
        TestClass test;                                                                                      \
        return testsupport::Run(test, argc, argv);                                                           \
    }

// For what knows no widget and needs no event loop.
#define PLAIN_TEST_MAIN(TestClass)                                                                           \
    int main(int argc, char** argv)                                                                          \
    {                                                                                                        \
        QCoreApplication application(argc, argv);                                                            \
        TestClass test;                                                                                      \
        return testsupport::Run(test, argc, argv);                                                           \
    }
