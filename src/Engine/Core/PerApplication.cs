/*
 * Remembers in which application generation the value was set, and calls make again on the first
 * read after that number has changed.
 */
namespace Sixways.Engine;

/// <summary>Static state that every new <see cref="Application"/> finds fresh.</summary>
public sealed class PerApplication<T>(Func<T> make)
{
    private int generation = -1;
    private T held = default!;

    public T Value
    {
        get
        {
            if (generation != Application.Generation)
                Value = make();
            return held;
        }
        set
        {
            held = value;
            generation = Application.Generation;
        }
    }
}
