using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Sixways.Engine;

/// <summary>A picture. Its pixels are red, green, blue and alpha, the alpha multiplied in, the top row first.</summary>
public sealed unsafe class Texture : Asset
{
    private static readonly ConcurrentQueue<(int Generation, uint Id)> Abandoned = [];

    /// <summary>What other threads have read, and made room for on the graphics card.</summary>
    private static readonly ConcurrentQueue<Texture> Prepared = [];

    /// <summary>The most time that a frame spends on pictures which it need not show yet.</summary>
    private static readonly TimeSpan Moment = TimeSpan.FromMilliseconds(3);

    private readonly Func<SKCodec?>? source;
    private readonly Lock gate = new(), preparing = new();
    private byte[]? pixels;
    private uint id;
    private int generation;
    private int firstChangedRow = int.MaxValue;
    private int lastChangedRow;
    private Task? decoding;

    /// <summary>A texture of its size that still lacks the pixels.</summary>
    private (int Generation, uint Id) room;

    /// <summary>A clear picture to <see cref="Write"/> into, or one with the given pixels.</summary>
    public Texture(string name, int width, int height, byte[]? pixels = null) : base(name)
    {
        if (pixels != null)
            ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, width * height * 4);
        (Width, Height, this.pixels) = (width, height, pixels);
        Opaque = pixels != null && IsOpaque(pixels);
    }

    private Texture(string name, Func<SKCodec?> source) : base(name)
    {
        using var codec = source() ?? throw new InvalidDataException("it is no picture");
        (Width, Height, this.source) = (codec.Info.Width, codec.Info.Height, source);
    }

    ~Texture()
    {
        if (id != 0)
            Abandoned.Enqueue((generation, id));
    }

    /// <summary>One white pixel, for plain rectangles.</summary>
    public static Texture White { get; } = new("white", 1, 1, [255, 255, 255, 255]);

    public int Width { get; }
    public int Height { get; }
    public Box Whole => new(0, 0, Width, Height);

    /// <summary>True when nothing shows through; of a file this is known once it has been read.</summary>
    internal bool Opaque { get; private set; }

    /// <summary>How the light is in a picture that fills the screen; of others, and before it has been read, nothing is known.</summary>
    internal Ambience? Ambience { get; private set; }

    internal bool IsUploaded => id != 0 && generation == Application.Generation;

    /// <summary>Whether the graphics card has it as it is now.</summary>
    internal bool IsUpToDate => IsUploaded && firstChangedRow > lastChangedRow;

    /// <summary>Its number on the graphics card, to which it is handed at first use. Only with a window.</summary>
    internal uint Id
    {
        get
        {
            if (!IsUploaded)
                UploadOnce();
            else if (firstChangedRow <= lastChangedRow)
                UploadChanges();
            LastUse = Clock.SinceStart;
            return id;
        }
    }

    /// <summary>When it was last drawn or waited for, by the game's clock.</summary>
    internal double LastUse { get; private set; }

    /// <summary>Its memory on the graphics card; 0 if it has no file to be read from again.</summary>
    internal long ReplaceableBytes => IsUploaded && source != null && pixels == null ? 4L * Width * Height : 0;

    /// <summary>Whether it can be drawn at once. If not, its file begins to be read on another thread.</summary>
    internal bool IsReady
    {
        get
        {
            // A frame that waits for it must not lose it again to older pictures.
            LastUse = Clock.SinceStart;
            if (source == null || IsUploaded || HasRoom)
                return true;
            // Without that thread, the texture is made at its first use.
            if (Volatile.Read(ref pixels) != null && (!TextureThread.IsOpen || decoding is { IsCompleted: true }))
                return true;
            if (decoding is null or { IsCompleted: true })
                decoding = Outside.Run(Prepare);
            return false;
        }
    }

    private bool HasRoom => room.Id != 0 && room.Generation == Application.Generation;

    private SKImageInfo Layout => new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>Reads the size now and the pixels at first use; throws when the file is no picture.</summary>
    public static Texture FromFile(string file) => new(Path.GetFileNameWithoutExtension(file), () => SKCodec.Create(file));

    /// <summary>Replaces a rectangle of pixels; <paramref name="rows"/> holds its rows without gaps.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> rows)
    {
        var all = Pixels();
        for (var row = 0; row < height; row++)
            rows.Slice(row * width * 4, width * 4).CopyTo(all.AsSpan(((y + row) * Width + x) * 4));
        firstChangedRow = Math.Min(firstChangedRow, y);
        lastChangedRow = Math.Max(lastChangedRow, y + height - 1);
        Opaque = false;
    }

    /// <summary>One pixel, counted from the upper left, its alpha multiplied in.</summary>
    public Colour At(int x, int y)
    {
        var pixel = Pixels().AsSpan((y * Width + x) * 4);
        return Colour.Bytes(pixel[0], pixel[1], pixel[2], pixel[3]);
    }

    /// <summary>A rectangle of it as a picture of its own, counted from the upper left.</summary>
    public Texture Cut(int x, int y, int width, int height)
    {
        var (all, part) = (Pixels(), new byte[width * height * 4]);
        for (var row = 0; row < height; row++)
            all.AsSpan(((y + row) * Width + x) * 4, width * 4).CopyTo(part.AsSpan(row * width * 4));
        return new(Name, width, height, part);
    }

    public byte[] Png()
    {
        fixed (byte* start = Pixels())
        {
            using var map = new SKPixmap(Layout, (nint)start);
            using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3));
            return data!.ToArray();
        }
    }

    /// <summary>Reads its file and, if another thread can do that, makes the texture.</summary>
    internal override void Prepare()
    {
        var current = Application.Generation;
        // Other threads that need it wait here.
        lock (preparing)
        {
            lock (gate)
            {
                // The pixels of a picture that the window's thread has just handed over would stay in memory.
                if (IsUploaded || HasRoom)
                    return;
                ReadFile();
            }
            var made = TextureThread.NewTexture(Width, Height);
            if (made == 0)
                return;
            lock (gate)
            {
                if (IsUploaded)
                    Abandoned.Enqueue((current, made));
                else
                    room = (current, made);
            }
        }
        Prepared.Enqueue(this);
    }

    internal void ReadFile() => Pixels();

    /// <summary>Frees its memory on the graphics card; the next use reads the file again.</summary>
    internal void Release()
    {
        if (id != 0)
            Abandoned.Enqueue((generation, id));
        id = 0;
    }

    /// <summary>Frees on the graphics card what nothing refers to any more.</summary>
    internal static void FreeAbandoned()
    {
        while (Abandoned.TryDequeue(out var gone))
        {
            if (gone.Generation == Application.Generation)
                Rlgl.UnloadTexture(gone.Id);
        }
    }

    /// <summary>Pictures that nothing shows yet would otherwise keep their pixels in memory.</summary>
    [StageWork(Stage.HandOff)]
    private static void TakePrepared()
    {
        for (var begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin) < Moment && Prepared.TryDequeue(out var picture);)
        {
            if (picture.HasRoom)
                picture.UploadOnce();
        }
    }

    private static Texture? Open(string path) =>
        Resources.Locate(PictureIndex.Find(path) ?? path, ".png", ".webp", ".jpg") is { } file ? FromFile(file) : null;

    private static bool IsOpaque(byte[] pixels) =>
        !MemoryMarshal.Cast<byte, uint>(pixels).ContainsAnyExceptInRange(0xFF000000, 0xFFFFFFFF);

    private byte[] Pixels()
    {
        lock (gate)
        {
            if (pixels != null)
                return pixels;
            var decoded = new byte[Width * Height * 4];
            using var codec = source?.Invoke();
            if (source != null && codec?.GetPixels(Layout, decoded) != SKCodecResult.Success)
                Log.Error($"The picture '{Name}' is damaged; what is missing of it stays clear.");
            Judge(decoded);
            return pixels = decoded;
        }
    }

    private void Judge(byte[] all)
    {
        Opaque = IsOpaque(all);
        if (Opaque && Width >= Screen.Width && Height >= Screen.Height)
            Ambience ??= Engine.Ambience.Of(all, Width, Height);
    }

    /// <summary>Another thread may be reading it.</summary>
    private void UploadOnce()
    {
        lock (gate)
        {
            if (!IsUploaded)
                Upload();
        }
    }

    private void Upload()
    {
        var all = Pixels();
        var made = HasRoom ? room.Id : 0;
        fixed (byte* start = all)
        {
            if (made == 0)
                made = TextureUpload.NewTexture(start, Width, Height);
            else
                TextureUpload.Fill(made, start, Width, Height);
        }
        room = default;
        Rlgl.TextureParameters(made, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(made, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(made, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(made, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        if (source == null)
            Judge(all);
        // A file's pixels can be read again, so the card's copy is enough.
        if (source != null && firstChangedRow > lastChangedRow)
            pixels = null;
        (firstChangedRow, lastChangedRow) = (int.MaxValue, 0);
        (generation, id) = (Application.Generation, made);
        PictureRoom.Grew();
    }

    private void UploadChanges()
    {
        var rows = lastChangedRow - firstChangedRow + 1;
        fixed (byte* start = &Pixels()[firstChangedRow * Width * 4])
            Rlgl.UpdateTexture(id, 0, firstChangedRow, Width, rows, PixelFormat.UncompressedR8G8B8A8, start);
        (firstChangedRow, lastChangedRow) = (int.MaxValue, 0);
    }
}
