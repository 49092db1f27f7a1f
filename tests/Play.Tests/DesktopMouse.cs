using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Windage.Engine.Input;
using Windage.Engine.Rendering;

namespace Windage.Play.Tests;

/// <summary>Moves and clicks the mouse over a window by the desktop's own events (X11), so that the window can't tell it from a hand.</summary>
internal sealed unsafe class DesktopMouse
{
    private const string X11 = "libX11.so.6";
    private const int ButtonPress = 4, ButtonRelease = 5, MotionNotify = 6, FocusIn = 9, FocusOut = 10;

    private readonly nint desktop = XOpenDisplay(0);
    private readonly nuint root, window;

    // A window may close while it is asked for its name. Unless somebody hears of such errors, they end the process.
    static DesktopMouse() => XSetErrorHandler(&GoOn);

    public DesktopMouse(string title)
    {
        root = XDefaultRootWindow(desktop);
        window = Find(desktop, root, title);
        if (window == 0)
            throw new InvalidOperationException($"no window is called '{title}'");
    }

    /// <summary>Whether a window of that title is open.</summary>
    public static bool Sees(string title)
    {
        nint desktop = XOpenDisplay(0);
        bool found = Find(desktop, XDefaultRootWindow(desktop), title) != 0;
        _ = XCloseDisplay(desktop);
        return found;
    }

    /// <summary>Desktops put windows into frames of their own, so it may lie deep.</summary>
    private static nuint Find(nint desktop, nuint within, string title)
    {
        if (XFetchName(desktop, within, out nint name) != 0 && Marshal.PtrToStringUTF8(name) == title)
            return within;
        if (XQueryTree(desktop, within, out _, out _, out nuint* windows, out uint count) == 0)
            return 0;
        for (uint i = 0; i < count; i++)
            if (Find(desktop, windows[i], title) is not 0 and var found)
                return found;
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int GoOn(nint desktop, nint error) => 0;

    /// <param name="place">In pixels from the bottom left, as a touch.</param>
    public void Do(Vector2 place, TouchPhase phase)
    {
        Send(MotionNotify, place);
        if (phase is TouchPhase.Began or TouchPhase.Ended)
            Send(phase == TouchPhase.Began ? ButtonPress : ButtonRelease, place);
        _ = XSync(desktop, 0);
    }

    /// <summary>Another window has the player's attention for a moment.</summary>
    public void TurnAway()
    {
        Send(new PointerEvent { Type = FocusOut });
        Send(new PointerEvent { Type = FocusIn });
        _ = XSync(desktop, 0);
    }

    private void Send(int type, Vector2 place) => Send(new PointerEvent
    {
        Type = type, Root = root, SameScreen = 1, X = (int)place.X, Y = (int)(Screen.Height - place.Y), Button = type == MotionNotify ? 0u : 1,
    });

    private void Send(PointerEvent sent)
    {
        (sent.Display, sent.Window) = (desktop, window);
        _ = XSendEvent(desktop, window, 0, 0, &sent);
    }

    /// <summary>XButtonEvent, and XMotionEvent and XFocusChangeEvent as far as anybody reads them.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct PointerEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nuint Window, Root, Child, Time;
        public int X, Y, RootX, RootY;
        public uint State, Button;
        public int SameScreen;
    }

    [DllImport(X11)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X11)] private static extern int XCloseDisplay(nint display);
    [DllImport(X11)] private static extern nuint XDefaultRootWindow(nint display);
    [DllImport(X11)] private static extern int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);
    [DllImport(X11)] private static extern int XFetchName(nint display, nuint window, out nint name);
    [DllImport(X11)] private static extern int XSendEvent(nint display, nuint window, int propagate, nint mask, PointerEvent* sent);
    [DllImport(X11)] private static extern nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
    [DllImport(X11)] private static extern int XSync(nint display, int discard);
}
