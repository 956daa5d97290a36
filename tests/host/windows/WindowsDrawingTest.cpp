#include "support/TestMain.h"

#include <Fundra/Fundra.h>
#include <windows/windows.h>

#include <QtGui/QPainter>

class WindowsDrawingTest : public QObject
{
    Q_OBJECT

private slots:
    void drawsAsThePlatformDoes()
    {
        QImage picture(40, 40, QImage::Format_RGB32);
        picture.fill(Qt::black);
        QPainter painter(&picture);
        HDC hDC = MakeDC(&painter);

        HPEN hPen = CreatePen(PS_SOLID, 1, 0x0000ff);
        SelectObject(hDC, hPen);
        QVERIFY(DeleteObject(hPen));
        QVERIFY(!DeleteObject(hPen));
        MoveToEx(hDC, 5, 5, nullptr);
        LineTo(hDC, 10, 5);
        QCOMPARE(picture.pixel(5, 5), qRgb(255, 0, 0)); // 0x00BBGGRR
        QCOMPARE(picture.pixel(9, 5), qRgb(255, 0, 0));
        QCOMPARE(picture.pixel(10, 5), qRgb(0, 0, 0));

        Ellipse(hDC, 20, 20, 31, 31);
        QCOMPARE(picture.pixel(25, 25), qRgb(255, 255, 255));

        // Text fills its background unless that is transparent, and stays inside its rectangle.
        SetBkColor(hDC, 0x00ff00);
        SetTextColor(hDC, 0x00ff00);
        RECT rcText{0, 30, 8, 34};
        DrawTextW(hDC, L"WWWW", 4, &rcText, DT_CENTER);
        QCOMPARE(picture.pixel(7, 33), qRgb(0, 255, 0));
        QCOMPARE(picture.pixel(8, 33), qRgb(0, 0, 0));
        QCOMPARE(picture.pixel(7, 34), qRgb(0, 0, 0));
        FreeDC(hDC);
    }

    void namesFollowTheLocalCodePage()
    {
        QVERIFY(Fundra::SetLocalCodePage("GBK"));
        const char abyName[] = "\xd4\xc1"; // one Chinese sign
        wchar_t awName[4] = {};
        QCOMPARE(MultiByteToWideChar(CP_OEMCP, 0, abyName, 2, nullptr, 0), 1);
        QCOMPARE(MultiByteToWideChar(CP_OEMCP, 0, abyName, -1, awName, 4), 2);
        QCOMPARE(awName[0], L'粤');
        QCOMPARE(MultiByteToWideChar(CP_OEMCP, 0, "abc", 3, awName, 2), 0);
        Fundra::SetLocalCodePage("UTF-8");
    }

    void overlayShowsWhileItsContextIsHeld()
    {
        QImage shown;
        QSize size(10, 10);
        SetOverlayProvider({[&](HWND hWnd) { return hWnd == 7 ? size : QSize(); },
                            [&](HWND, const QImage& overlay) {
                                shown = overlay;
                                return true;
                            }});
        QVERIFY(!GetDC(8));
        HDC hDC = GetDC(7);
        SetPixel(hDC, 3, 4, 0xff0000);
        QVERIFY(shown.isNull());
        QTRY_VERIFY(!shown.isNull());
        QCOMPARE(shown.pixel(3, 4), qRgb(0, 0, 255));
        QCOMPARE(qAlpha(shown.pixel(0, 0)), 0);

        size = {20, 20};
        SetPixel(hDC, 15, 15, 0xff0000);
        QTRY_COMPARE(shown.size(), size);
        QCOMPARE(shown.pixel(15, 15), qRgb(0, 0, 255));
        QVERIFY(ReleaseDC(7, hDC));
        QVERIFY(shown.isNull());
        QVERIFY(!ReleaseDC(7, hDC));
        SetOverlayProvider({});
    }
};

TEST_MAIN(WindowsDrawingTest)
#include "WindowsDrawingTest.moc"
