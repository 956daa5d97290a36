#pragma once
// The main of every test program: a test without a screen runs offscreen, and a warning that no test
// announced with QTest::ignoreMessage fails the program.

#include <QtTest/QtTest>

namespace testsupport {

// The program's name decides the screen: "...ScreenTest" runs on the real one.
int Run(QObject& test, int argc, char** argv);

// Prepares the platform choice; must come before the application is made.
void ChoosePlatform(const char* program);

} // namespace testsupport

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
