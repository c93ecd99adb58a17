/*
 * Drives and watches a game's window from outside, through Xlib and its test and sync extensions.
 * The constructor finds the window by its title among the children of the root, and later calls
 * use that handle over one connection, which lasts until Dispose. Input goes out as faked mouse
 * and key events, while size, place, focus and closing are asked of the window itself; both kinds
 * end by waiting for the X server, though not for the game's answer. Pictures come the other way:
 * See fetches the visible part of the window, lends it to a callback as a View and frees it.
 */
using System.Runtime.InteropServices;

namespace Sixways.Game.Tests.Window;

/// <summary>
/// The desktop round a game's window: a mouse, a keyboard, a monitor, and what else moves windows about. Nothing of it goes through the
/// game, which can't tell it from a person's. A desktop may be used by one thread at a time.
/// </summary>
internal sealed unsafe class Desktop : IDisposable
{
    private const string X11 = "libX11.so.6", Testing = "libXtst.so.6", Extensions = "libXext.so.6";
    private const int Left = 1;
    /// <summary>
    /// These are Xlib's own values. Iconic and Normal are states for WM_STATE, Longs is the format
    /// of 32 bits, and PointerRoot lets the keyboard follow the mouse, so that no window in
    /// particular holds it.
    /// </summary>
    private const int Iconic = 3, Normal = 1, Longs = 32, Replace = 0, PointerRoot = 1, ToParent = 2, WholePixels = 2;
    private const int ClientMessage = 33;

    /// <summary>
    /// Null takes the display that the DISPLAY variable names. The connection opens before the
    /// constructor's body runs, which needs it at once.
    /// </summary>
    private readonly nint display = OpenDisplay(null);
    private readonly nint root, window;
    private readonly int monitorWidth, monitorHeight;

    /// <param name="title">The window's.</param>
    public Desktop(string title)
    {
        root = RootWindow(display, 0);
        (monitorWidth, monitorHeight) = (WidthOf(display, 0), HeightOf(display, 0));
        // Throws if no window has exactly this title, so the game's window must be there first;
        // Evening waits for it before it makes a desktop.
        window = Windows().First(other => TitleOf(other) == title);
    }

    /// <summary>Where the window lies on the monitor, counted from the upper left.</summary>
    public (int X, int Y, int Width, int Height) Place
    {
        get
        {
            // X counts a window's place from its parent. Here the parent is the root, as Windows
            // lists only its direct children, so x and y are places on the monitor and may be
            // negative.
            GetGeometry(display, window, out _, out var x, out var y, out var width, out var height, out _, out _);
            return (x, y, (int)width, (int)height);
        }
    }

    /// <summary>For how many milliseconds the desktop thinks that nobody is there. After a while it darkens the screen.</summary>
    public long Idle
    {
        get
        {
            // The sync extension has to be initialised on a connection before its counters are
            // asked for.
            StartCounting(display, out _, out _);
            // The span is copied to an array, but the names in it still point into Xlib's list.
            // They are therefore compared before the list is freed, and only the Id is used
            // afterwards.
            var counters = Counters(display, out var count);
            var idle = new ReadOnlySpan<Counter>(counters, count).ToArray()
                .First(counter => Marshal.PtrToStringUTF8(counter.Name) == "IDLETIME");
            FreeCounters(counters);
            ReadCounter(display, idle.Id, out var time);
            // The counter has 64 bits in two halves. The lower one alone reaches 4294967295 ms,
            // about 49 days.
            return time.Low;
        }
    }

    /// <param name="point">In the window's own pixels, from the upper left.</param>
    public void Point(Vector2 point)
    {
        var (x, y, _, _) = Place;
        // Screen -1 means the one on which the pointer is. The window's place is read anew for
        // each call, so a point stays right after the window has moved: 10 in a window at x = 200
        // is 210 on the monitor.
        Move(display, -1, x + (int)point.X, y + (int)point.Y, 0);
        Synchronise(display, 0);
    }

    /// <summary>
    /// The button stays down until Release, so that Point can drag in between.
    /// </summary>
    public void Press() => Button(Left, isDown: true);

    public void Release() => Button(Left, isDown: false);

    /// <param name="key">Its name on the desktop, such as "Escape", "F11" or "a".</param>
    public void Strike(string key)
    {
        Hold(key, isDown: true);
        Hold(key, isDown: false);
    }

    public void Hold(string key, bool isDown)
    {
        // A name becomes a symbol, and the symbol a key of the present keyboard. Shift is not
        // pressed for it: "a" and "A" lie on the same key and both arrive as "a".
        Key(display, CodeOf(display, SymbolOf(key)), isDown ? 1 : 0, 0);
        Synchronise(display, 0);
    }

    public void Type(string letters)
    {
        // Each character serves as the name of its key, which holds for letters and digits. The
        // space has a name of its own, and so have punctuation marks, which are not translated
        // here.
        foreach (var letter in letters)
            Strike(letter == ' ' ? "space" : $"{letter}");
    }

    public void Resize(int width, int height) => Do(() => ResizeWindow(display, window, (uint)width, (uint)height));

    public void MoveTo(int x, int y) => Do(() => MoveWindow(display, window, x, y));

    /// <summary>Takes the keyboard to another window, or brings it back.</summary>
    public void Focus(bool isHere) => Do(() => SetFocus(display, isHere ? window : PointerRoot, ToParent, 0));

    /// <summary>As a window manager does it.</summary>
    public void Minimise()
    {
        Do(() => Unmap(display, window));
        // Without a window manager nobody else records the state, so it is written by hand after
        // the window has gone.
        Tell(Iconic);
    }

    public void Restore()
    {
        Do(() => Map(display, window));
        Tell(Normal);
        // Comes last, since X refuses the keyboard to a window that is not yet visible.
        Focus(isHere: true);
    }

    /// <summary>The cross in the title bar.</summary>
    public void Close()
    {
        // An Xlib event takes 24 longs. For a client message the type is in the first, the window
        // in 4, the kind of message in 5, the format in 6, and the data begin at 7.
        var message = stackalloc nint[24];
        new Span<nint>(message, 24).Clear();
        *(int*)message = ClientMessage;
        (message[4], message[5], *(int*)(message + 6)) = (window, Atom(display, "WM_PROTOCOLS", 0), Longs);
        message[7] = Atom(display, "WM_DELETE_WINDOW", 0);
        // With an empty mask the event goes to the client that made the window. It is a request,
        // and the game itself decides to close.
        Send(display, window, 0, 0, message);
        Synchronise(display, 0);
    }

    /// <summary>What the monitor shows of the window, row by row, in blue, green, red and nothing. It is gone after the call.</summary>
    public T See<T>(Func<View, T> look)
    {
        var (x, y, width, height) = Place;
        // X refuses a picture that reaches beyond the root, so it is cut to the monitor. A window
        // 960 wide at x = -100 gives left 0 and right 860, a picture 860 wide. Some part of the
        // window must be on the monitor.
        var (left, top) = (Math.Max(x, 0), Math.Max(y, 0));
        var (right, bottom) = (Math.Min(x + width, monitorWidth), Math.Min(y + height, monitorHeight));
        // Read from the root and not from the window, so whatever lies over the window is in the
        // picture too. The -1 asks for all planes.
        var image = GetImage(display, root, left, top, (uint)(right - left), (uint)(bottom - top), -1, WholePixels);
        try
        {
            return look(new(image->Pixels, image->Width, image->Height, image->BytesPerRow));
        }
        finally
        {
            // The pixels are a block of their own beside the structure, and their address is in
            // it, so they go first. A View kept after the callback would point to freed memory.
            Free(image->Pixels);
            Free((byte*)image);
        }
    }

    public void Dispose() => CloseDisplay(display);

    /// <summary>Pixels of the monitor.</summary>
    internal readonly struct View(byte* pixels, int width, int height, int bytesPerRow)
    {
        /// <summary>Two pictures that differ anywhere have different ones.</summary>
        public ulong Fingerprint
        {
            get
            {
                // The start and the factor of the 64-bit FNV-1a hash, here fed with eight bytes,
                // or two pixels, at a time. A change within one such word always changes the
                // result; changes in several could in principle cancel out.
                var print = 14695981039346656037;
                foreach (var pixels in MemoryMarshal.Cast<byte, ulong>(new ReadOnlySpan<byte>(pixels, bytesPerRow * height)))
                    print = (print ^ pixels) * 1099511628211;
                return print;
            }
        }

        /// <param name="copy">The memory of an earlier one that nobody needs any more: the game's is being watched.</param>
        public Texture Copy(ref byte[] copy)
        {
            // The array is used again while the size stays the same. After a resize the caller's
            // variable gets a new one.
            if (copy.Length != 4 * width * height)
                copy = new byte[4 * width * height];
            for (var i = 0; i < copy.Length; i += 4)
            {
                // Rows may be longer in memory than their pixels, so row and column are reckoned
                // apart. With a width of 960, i = 3844 is pixel 961: row 1, and 4 bytes into it.
                // Blue, green, red then become red, green, blue, and the unused fourth byte
                // becomes full opacity.
                var pixel = pixels + i / 4 / width * bytesPerRow + i % (4 * width);
                (copy[i], copy[i + 1], copy[i + 2], copy[i + 3]) = (pixel[2], pixel[1], pixel[0], byte.MaxValue);
            }
            return new("monitor", width, height, copy);
        }
    }

    /// <summary>
    /// The fields of Xlib's XImage that are needed, at their offsets in a 64-bit process; those
    /// between them are left out.
    /// </summary>
    [StructLayout(LayoutKind.Explicit)]
    private struct Image
    {
        [FieldOffset(0)] public int Width;
        [FieldOffset(4)] public int Height;
        [FieldOffset(16)] public byte* Pixels;
        [FieldOffset(44)] public int BytesPerRow;
    }

    /// <summary>
    /// The order of the fields is that of the C structures, for this one and for Counter, as native
    /// memory is read through them.
    /// </summary>
    private record struct Value(int High, uint Low);

    private record struct Counter(nint Name, nint Id, Value Resolution);

    private void Do(Action change)
    {
        change();
        // Sends what is queued and waits until the server has dealt with it. The 0 keeps events
        // that have arrived.
        Synchronise(display, 0);
    }

    private void Button(int button, bool isDown)
    {
        PressButton(display, (uint)button, isDown ? 1 : 0, 0);
        Synchronise(display, 0);
    }

    private void Tell(nint state)
    {
        var kind = Atom(display, "WM_STATE", 0);
        // Format 32 means C longs to Xlib, which are 8 bytes here, hence nint. The second value is
        // the icon's window, and 0 is none.
        var data = stackalloc nint[] { state, 0 };
        ChangeProperty(display, window, kind, kind, Longs, Replace, data, 2);
        Synchronise(display, 0);
    }

    private List<nint> Windows()
    {
        QueryTree(display, root, out _, out _, out var children, out var count);
        // Copied before Xlib's list is freed.
        List<nint> windows = [.. new ReadOnlySpan<nint>(children, (int)count)];
        Free((byte*)children);
        return windows;
    }

    private string? TitleOf(nint other)
    {
        FetchName(display, other, out var name);
        // A window without a title gives a null pointer, which becomes a null string and matches
        // no title.
        var title = Marshal.PtrToStringUTF8((nint)name);
        Free(name);
        return title;
    }

    [DllImport(X11, EntryPoint = "XOpenDisplay")]
    private static extern nint OpenDisplay(string? name);

    [DllImport(X11, EntryPoint = "XCloseDisplay")]
    private static extern int CloseDisplay(nint display);

    [DllImport(X11, EntryPoint = "XRootWindow")]
    private static extern nint RootWindow(nint display, int screen);

    [DllImport(X11, EntryPoint = "XDisplayWidth")]
    private static extern int WidthOf(nint display, int screen);

    [DllImport(X11, EntryPoint = "XDisplayHeight")]
    private static extern int HeightOf(nint display, int screen);

    [DllImport(X11, EntryPoint = "XQueryTree")]
    private static extern int QueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);

    [DllImport(X11, EntryPoint = "XFetchName")]
    private static extern int FetchName(nint display, nint window, out byte* name);

    [DllImport(X11, EntryPoint = "XFree")]
    private static extern int Free(byte* memory);

    [DllImport(X11, EntryPoint = "XSync")]
    private static extern int Synchronise(nint display, int discard);

    [DllImport(X11, EntryPoint = "XGetGeometry")]
    private static extern int GetGeometry(
        nint display, nint window, out nint root, out int x, out int y, out uint width, out uint height, out uint border, out uint depth);

    [DllImport(X11, EntryPoint = "XGetImage")]
    private static extern Image* GetImage(nint display, nint window, int x, int y, uint width, uint height, nint planes, int format);

    [DllImport(X11, EntryPoint = "XResizeWindow")]
    private static extern int ResizeWindow(nint display, nint window, uint width, uint height);

    [DllImport(X11, EntryPoint = "XMoveWindow")]
    private static extern int MoveWindow(nint display, nint window, int x, int y);

    [DllImport(X11, EntryPoint = "XMapWindow")]
    private static extern int Map(nint display, nint window);

    [DllImport(X11, EntryPoint = "XUnmapWindow")]
    private static extern int Unmap(nint display, nint window);

    [DllImport(X11, EntryPoint = "XSetInputFocus")]
    private static extern int SetFocus(nint display, nint window, int goesBackTo, nint time);

    /// <summary>
    /// With 0 for onlyKnown the name is registered if the server doesn't have it yet.
    /// </summary>
    [DllImport(X11, EntryPoint = "XInternAtom")]
    private static extern nint Atom(nint display, string name, int onlyKnown);

    [DllImport(X11, EntryPoint = "XChangeProperty")]
    private static extern int ChangeProperty(
        nint display, nint window, nint property, nint kind, int bits, int mode, nint* data, int count);

    [DllImport(X11, EntryPoint = "XSendEvent")]
    private static extern int Send(nint display, nint window, int propagates, nint mask, nint* message);

    [DllImport(X11, EntryPoint = "XStringToKeysym")]
    private static extern nint SymbolOf(string key);

    [DllImport(X11, EntryPoint = "XKeysymToKeycode")]
    private static extern byte CodeOf(nint display, nint symbol);

    [DllImport(Testing, EntryPoint = "XTestFakeMotionEvent")]
    private static extern int Move(nint display, int screen, int x, int y, nuint delay);

    [DllImport(Testing, EntryPoint = "XTestFakeButtonEvent")]
    private static extern int PressButton(nint display, uint button, int isDown, nuint delay);

    [DllImport(Testing, EntryPoint = "XTestFakeKeyEvent")]
    private static extern int Key(nint display, uint key, int isDown, nuint delay);

    [DllImport(Extensions, EntryPoint = "XSyncInitialize")]
    private static extern int StartCounting(nint display, out int major, out int minor);

    [DllImport(Extensions, EntryPoint = "XSyncListSystemCounters")]
    private static extern Counter* Counters(nint display, out int count);

    [DllImport(Extensions, EntryPoint = "XSyncFreeSystemCounterList")]
    private static extern void FreeCounters(Counter* counters);

    [DllImport(Extensions, EntryPoint = "XSyncQueryCounter")]
    private static extern int ReadCounter(nint display, nint counter, out Value value);
}
