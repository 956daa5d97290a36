#pragma once
// The main of every test program: a test without a screen runs offscreen, and a warning that no test
// announced with QTest::ignoreMessage fails the program.

#include <QtTest/QtTest>

namespace testsupport {

// How long a condition may take to come true. Qt's five seconds are too few for a sanitized program on a busy
// machine.
constexpr int PatienceMs = 30'000;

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

#undef QTRY_VERIFY
#undef QTRY_VERIFY2
#undef QTRY_COMPARE
#define QTRY_VERIFY(condition) QTRY_VERIFY_WITH_TIMEOUT((condition), testsupport::PatienceMs)
#define QTRY_VERIFY2(condition, message)                                                                     \
    QTRY_VERIFY2_WITH_TIMEOUT((condition), (message), testsupport::PatienceMs)
#define QTRY_COMPARE(actual, expected) QTRY_COMPARE_WITH_TIMEOUT((actual), expected, testsupport::PatienceMs)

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
