/*
 * Loads what the packaged tables point to, such as templates, portraits, road figures, effects and
 * sounds, and checks that each is there and fits its row. Those five tests each start a headless
 * application before they load anything. The last two write a small sound source into a temporary
 * folder, run SoundStep on it, and check the samples it makes or the fault it reports.
 */
using System.Runtime.InteropServices;
using Sixways.ContentBuilder;
using Sixways.ContentBuilder.Sounds;
using Sixways.Engine.Portraits;

namespace Sixways.Game.Tests.Content;

public sealed class PackagedStageTests
{
    [Fact]
    public void TheRecordHasTheLengthsThatEveryModelPlays()
    {
        using var app = Application.Headless();
        // Maps a model's id to its states and their timings. The order of entries matters: if 1
        // came before 21, the search by digits would give model 21 the entry of model 1, as "21"
        // contains "1".
        var record = ModelAnimatorEntity.Parser.ParseFrom(Resources.Load<TextAsset>("ClientConfig/ModelAnimator")!.Bytes).AnimatorMap;
        foreach (var model in PackagedTables.Shipped.Load<GameConfigModel>().Root.Where(model => model.Name != "milestone"))
        {
            var animator = Resources.Load<Template>(model.ModelPath)!.Create().Get<Animator>()!;
            Assert.Equal(animator.Clips, record[model.Id].AnimatorSpeedMap.Keys);
            // The game takes the first entry whose digits occur in the id.
            Assert.Equal(model.Id, record.Keys.First(id => $"{model.Id}".Contains($"{id}")));
            // StateLength belongs to the state in play, so each must be started before it is read.
            // Lengths are compared without tolerance.
            foreach (var (state, timing) in record[model.Id].AnimatorSpeedMap)
            {
                animator.Play(state);
                Assert.Equal(animator.StateLength, timing.State["length"]);
            }
        }
    }

    [Fact]
    public void EveryHeroAndLordStandsLargeAsThePersonOfThePortrait()
    {
        using var app = Application.Headless();
        var models = PackagedTables.Shipped.Load<GameConfigModel>().Root.ToDictionary(model => model.Id);
        var heroes = PackagedTables.Shipped.Load<GameConfigHero>().Root.Select(hero => hero.ModelId);
        var lords = PackagedTables.Shipped.Load<GameConfigMainHero>().Root.Select(lord => lord.ModelId);
        // The person is read from the Portrait within the large view's template, not from a row,
        // so a template that names an unknown person fails here.
        Assert.All(heroes.Concat(lords).Select(id => Resources.Load<Template>(models[id].ModelPathHeroView)!.Create()), model =>
            Assert.NotNull(Resources.Load<PortraitKind>(model.Below<Portrait>()!.Person)));
    }

    [Fact]
    public void EveryStrayWalksTheRoadsAsItsCardShowsIt()
    {
        using var app = Application.Headless();
        var models = PackagedTables.Shipped.Load<GameConfigModel>().Root.ToDictionary(model => model.Id);
        // Many rows may share a figure, so each name is loaded once. The last check shows that a
        // wrong name gives null, without which the others would prove nothing.
        Assert.All(PackagedTables.Shipped.Load<GameConfigMonster>().Root.Select(stray => models[stray.ModelId].Name).Distinct(), figure =>
            Assert.NotNull(Resources.Load<StrayKind>(figure)));
        // A lord's portrait is no stray.
        Assert.Null(Resources.Load<StrayKind>("bram"));
    }

    [Fact]
    public void EveryEffectRowPlaysAndEveryModelHasItsSounds()
    {
        using var app = Application.Headless();
        // A missing template or one without particles turns the whole chain into null, which
        // Assert.True refuses just like false; the path then tells which effect it was.
        foreach (var path in PackagedTables.Shipped.Load<GameConfigEffect>().Root.Select(effect => effect.Path).Distinct())
            Assert.True(Resources.Load<Template>(path)?.Create().Below<Particles>()?.IsPlaying, path);
        // An empty name means that the model has no such sound, so it is skipped.
        var sounds = PackagedTables.Shipped.Load<GameConfigModel>().Root.SelectMany(model => model.HeroViewAudio.Append(model.DieAudio));
        Assert.All(sounds.Where(name => name != ""), name => Assert.NotNull(Resources.Load<AudioClip>(name)));
    }

    [Fact]
    public void EachHerosGreatestSkillsShowSomethingThatNobodyElseHas()
    {
        // A skill id is split by 10,000: 120004 belongs to hero 12 and has the remainder 4, one of
        // the two kinds looked at here.
        const int SkillsPerHero = 10_000, OnTheRoad = 4, BetweenCamps = 8;
        using var app = Application.Headless();
        // The skill id is the third piece of the path when cut at "/" and "_", so "a/b/120004_c"
        // gives 120004. Other paths count as skill 0 and drop out, since its remainder is neither
        // 4 nor 8. The lookup then lists, for each recipe, the skills that show it.
        var shown = PackagedTables.Shipped.Load<GameConfigEffect>().Root.Select(effect => effect.Path).Distinct()
            .Select(path => (Path: path, Skill: int.TryParse(path.Split('/', '_').ElementAtOrDefault(2), out var id) ? id : 0))
            .Where(effect => effect.Skill % SkillsPerHero is OnTheRoad or BetweenCamps)
            .SelectMany(effect =>
                Resources.Load<Template>(effect.Path)!.Create().All<Particles>().Select(part => (part.Recipe, effect.Skill)))
            .ToLookup(part => part.Recipe, part => part.Skill);
        // A recipe is special when the skills that share it all belong to one hero. Each skill
        // needs just one such recipe; its other parts may be common.
        var special = shown.Where(skills => skills.All(skill => skill / SkillsPerHero == skills.First() / SkillsPerHero))
            .SelectMany(skills => skills).ToHashSet();
        Assert.Empty(shown.SelectMany(skills => skills).Distinct().Except(special));
    }

    [Fact]
    public void ASoundIsAsLoudOnBothSidesBelowFullLevelAndEndsInSilence()
    {
        var root = Directory.CreateTempSubdirectory("sounds");
        File.WriteAllText(Path.Combine(root.CreateSubdirectory("content/sounds").FullName, "loud.txt"), """
            sound UI/a loud=-3
              hiss cut=900 wide=.5 fade=.2
              struck pitch=300 double=6 wide=.8 ring=.4 pan=.5
            """);
        new SoundStep().Build(root.FullName, root.FullName);
        // Skips the 44 bytes of the WAV header and reads the rest as 16-bit samples, in which the
        // two sides alternate.
        var samples = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(Path.Combine(root.FullName, "Sounds/UI/a.wav"))
            .AsSpan(44)).ToArray();
        // Removed before the checks, so a failed one leaves no folder behind.
        root.Delete(recursive: true);

        // Even places are one side and odd places the other. The sums of squares compare loudness
        // over the whole sound, not its peaks, and may differ by a tenth.
        var sides = samples.Index().ToLookup(sample => sample.Index % 2, sample => (double)sample.Item);
        Assert.Equal(1, sides[0].Sum(value => value * value) / sides[1].Sum(value => value * value), tolerance: 0.1);
        // The peak must lie between about 16,384 and 29,490 of 32,767: loud enough to hear, with
        // room below the limit.
        Assert.InRange(samples.Max(), 0.5 * short.MaxValue, 0.9 * short.MaxValue);
        // The last four values are two moments on both sides; near zero, they end the sound
        // without a click.
        Assert.All(samples[^4..], value => Assert.InRange(value, -2, 2));
    }

    [Theory]
    [InlineData("sound UI/a\n  struck pich=300", 2, "no option 'pich'")]
    [InlineData("sound UI/a\n  struck pitch=3o0", 2, "no number")]
    [InlineData("sound UI/a\n\n  kazoo", 3, "no instrument 'kazoo'")]
    [InlineData("sound UI/a\n  struck\nsound UI/a\n  struck", 3, "twice")]
    [InlineData("sond UI/a", 1, "expected")]
    [InlineData("piece Music/a\n  part b plays=c\n  section A\n    chords | C | X9 |\n  form A", 4, "no chord")]
    public void AWrongSoundStopsTheBuildAtItsLine(string source, int line, string problem)
    {
        var root = Directory.CreateTempSubdirectory("sounds");
        File.WriteAllText(Path.Combine(root.CreateSubdirectory("content/sounds").FullName, "wrong.txt"), source);
        // The exception is kept rather than thrown, so that the folder is deleted first.
        var thrown = Record.Exception(() => new SoundStep().Build(root.FullName, root.FullName));
        root.Delete(recursive: true);

        // The fault may arrive wrapped in another exception, so the innermost one is checked. A
        // build that doesn't fail gives null and fails here.
        var fault = Assert.IsType<ContentFault>(thrown?.GetBaseException());
        Assert.Contains($"wrong.txt:{line}: ", fault.Message);
        Assert.Contains(problem, fault.Message);
    }
}
