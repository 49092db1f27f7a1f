using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Windage.Engine.Rendering;

/// <summary>
/// Presses and releases of the left mouse button as the system sends them, in order. The window itself only knows whether the button is down
/// when a picture is done: it misses clicks shorter than that, such as touchpads and remote desktops send.
/// </summary>
internal static unsafe class ClickWatch
{
    private static readonly Queue<(bool IsDown, Vector2 Place)> heard = new();

    /// <summary>False where the system can't be listened to; then the window's word has to do.</summary>
    public static bool IsOn { get; private set; }

    /// <summary>For the window that has just been opened.</summary>
    public static void Begin()
    {
        heard.Clear();
        IsOn = OperatingSystem.IsLinux() ? X11.Watch() : OperatingSystem.IsWindows() && Win32.Watch();
    }

    /// <summary>The oldest that nobody has taken; its place in pixels of the window, from the top left.</summary>
    public static bool Take(out (bool IsDown, Vector2 Place) click) => heard.TryDequeue(out click);

    /// <summary>Each event passes here on its way from the connection into the window's queue.</summary>
    private static class X11
    {
        private const int Press = 4, Release = 5;
        private const uint Left = 1;

        private static delegate* unmanaged[Cdecl]<nint, ButtonEvent*, void*, int> convert;

        public static bool Watch()
        {
            // None when the desktop speaks another protocol.
            if (!NativeLibrary.TryLoad("libGL.so.1", out nint gl) || !NativeLibrary.TryGetExport(gl, "glXGetCurrentDisplay", out nint current)
                || ((delegate* unmanaged[Cdecl]<nint>)current)() is not (not 0 and var display))
                return false;
            convert = XESetWireToEvent(display, Press, &Hear);
            XESetWireToEvent(display, Release, &Hear);
            return true;
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        private static int Hear(nint display, ButtonEvent* told, void* sent)
        {
            int queued = convert(display, told, sent);
            if (told->Button == Left)
                heard.Enqueue((told->Type == Press, new Vector2(told->X, told->Y)));
            return queued;
        }

        [StructLayout(LayoutKind.Sequential)]
        private struct ButtonEvent
        {
            public int Type;
            public nuint Serial;
            public int IsSent;
            public nint Display;
            public nuint Window, Root, Child, Time;
            public int X, Y, RootX, RootY;
            public uint State, Button;
        }

        [DllImport("libX11.so.6")]
        private static extern delegate* unmanaged[Cdecl]<nint, ButtonEvent*, void*, int> XESetWireToEvent(nint display, int type, delegate* unmanaged[Cdecl]<nint, ButtonEvent*, void*, int> convert);
    }

    /// <summary>Stands before the window's own procedure.</summary>
    private static class Win32
    {
        private const int Procedure = -4;
        private const uint Press = 0x201, Release = 0x202, DoubleClick = 0x203;

        private static nint next;

        public static bool Watch()
        {
            next = SetWindowLongPtrW((nint)Raylib.GetWindowHandle(), Procedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Hear);
            return next != 0;
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
        private static nint Hear(nint window, uint message, nint keys, nint place)
        {
            if (message is Press or Release or DoubleClick)
                heard.Enqueue((message != Release, new Vector2((short)place, (short)(place >> 16))));
            return CallWindowProcW(next, window, message, keys, place);
        }

        [DllImport("user32")] private static extern nint SetWindowLongPtrW(nint window, int which, nint value);
        [DllImport("user32")] private static extern nint CallWindowProcW(nint procedure, nint window, uint message, nint keys, nint place);
    }
}
