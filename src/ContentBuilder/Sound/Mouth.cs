namespace Sixways.ContentBuilder.Sounds;

/// <summary>One moment of speech: three resonances in hertz, its length, and the strength of voice, breath and hiss.</summary>
internal readonly record struct Mouth(
    double Low, double Middle, double High, double Seconds, double Voice, double Breath = 0, double HissHertz = 3000, double Hiss = 0)
{
    /// <summary>The share of the way to the next moment that each goes in a step; the tongue is slower than the voice.</summary>
    private const double TonguePace = .03, VoicePace = .04, BreathPace = .05, HissPace = .12;

    private const double ClosingSeconds = .14;

    /// <summary>A stop has two moments: shut, then bursting.</summary>
    private static readonly Dictionary<char, Mouth[]> Letters = new()
    {
        ['a'] = [new(760, 1250, 2550, .12, 1)],
        ['e'] = [new(530, 1780, 2500, .11, 1)],
        ['i'] = [new(310, 2250, 2950, .1, .95)],
        ['o'] = [new(480, 880, 2450, .12, 1)],
        ['u'] = [new(340, 800, 2300, .11, .95)],
        ['h'] = [new(500, 1400, 2450, .06, .05, .55, 3000, 0)],
        ['m'] = [new(270, 950, 2200, .075, .42)],
        ['n'] = [new(280, 1500, 2450, .065, .42)],
        ['l'] = [new(360, 1150, 2700, .05, .6)],
        ['w'] = [new(310, 650, 2200, .05, .6)],
        ['j'] = [new(280, 2150, 2900, .045, .6)],
        ['r'] = [new(420, 1250, 1700, .05, .6)],
        ['b'] = [new(250, 750, 2250, .04, .1), new(400, 850, 2300, .012, .5, 0, 900, .25)],
        ['p'] = [new(300, 800, 2300, .055, 0), new(450, 900, 2300, .03, .1, .4, 1000, .3)],
        ['d'] = [new(250, 1700, 2600, .035, .1), new(350, 1700, 2600, .012, .5, 0, 3600, .2)],
        ['t'] = [new(300, 1700, 2600, .05, 0), new(400, 1700, 2600, .028, .1, .3, 4200, .35)],
        ['g'] = [new(250, 1950, 2300, .035, .1), new(350, 1900, 2300, .014, .5, 0, 1900, .25)],
        ['k'] = [new(300, 1950, 2300, .05, 0), new(400, 1850, 2300, .03, .1, .35, 2100, .35)],
        ['s'] = [new(320, 1700, 2600, .08, 0, .02, 6200, .22)],
        ['f'] = [new(320, 1000, 2300, .06, 0, .1, 3400, .12)],
    };

    public bool IsVowel => Voice > .9;

    /// <summary>The same shape without a sound: where an utterance begins and ends.</summary>
    public Mouth Silent => new(Low, Middle, High, ClosingSeconds, Voice: 0);

    /// <summary>None for a letter that cannot be said.</summary>
    public static Mouth[] Of(char letter) => Letters.GetValueOrDefault(letter, []);

    public Mouth StepTowards(Mouth next) => next with
    {
        Low = Low + (next.Low - Low) * TonguePace,
        Middle = Middle + (next.Middle - Middle) * TonguePace,
        High = High + (next.High - High) * TonguePace,
        Voice = Voice + (next.Voice - Voice) * VoicePace,
        Breath = Breath + (next.Breath - Breath) * BreathPace,
        Hiss = Hiss + (next.Hiss - Hiss) * HissPace,
    };
}
