/*
 * Checks the configuration tables for steps that bring a player nothing. Climb sorts the rows of
 * each ladder and compares every rung with the one below, by displayed text, by ratio or by the
 * final attributes that IsSeen works out. It only records faults and counts steps, so each test
 * must finish with AllAdd, which does the asserting.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>Every step that somebody pays for adds something that he can see.</summary>
public sealed class LadderTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();
    /// <summary>
    /// Collected instead of asserted at once, so that one run names many useless steps.
    /// </summary>
    private readonly List<string> faults = [];
    private int steps;

    public void Dispose() => game.Dispose();

    /// <summary>A level of a talent says another number than the one below: more damage, more seconds, a better chance.</summary>
    [Fact]
    public void TalentsGrowWithEachLevel()
    {
        // Text and attribute gains are joined before comparing, so a difference in either is
        // enough.
        Climb(Tables.Load<GameConfigSkillLevel>().Root, row => row.SkillId, row => row.Level,
            (row, below) => Says(row.Desc, row.AddBattleProp) != Says(below.Desc, below.AddBattleProp));
        Climb(Tables.Load<GameConfigTalentLevel>().Root, row => row.Id, row => row.Level,
            (row, below) => Says(row.Desc, []) != Says(below.Desc, []));
        AllAdd(2000);

        static string Says(string text, IEnumerable<AddBattleProp> gains) => LanguageTool.GetText(text) + string.Join(' ', gains);
    }

    /// <summary>Final attributes are whole numbers, so a share too small for the weakest hero of that level would vanish.</summary>
    [Fact]
    public void NoBonusVanishesInRounding()
    {
        Climb(Tables.Load<GameConfigDaduruCodeAttr>().Root, row => row.AttrId, row => row.Star,
            (row, below) => IsSeen(WndType.DaduruCode, row.AddBattleProp, below.AddBattleProp));
        Climb(Tables.Load<GameConfigDaduruCodeSkill>().Root, row => row.SkillId, row => row.Star,
            (row, below) => IsSeen(WndType.DaduruCode, row.AddBattleProp, below.AddBattleProp));
        Climb(Tables.Load<GameConfigHeroAtlas>().Root, row => row.HeroId, row => row.AtlasLevel,
            (row, below) => IsSeen(WndType.Hero, row.AddBattleProp, below.AddBattleProp));
        // The constant key puts all titles on one ladder, ordered by Id.
        Climb(Tables.Load<GameConfigMirrorTrialTitle>().Root, _ => 0, row => row.Id,
            (row, below) => IsSeen(WndType.Mirror, row.ExtraProps, below.ExtraProps));
        // Both kinds of bonus are pooled, so a stage passes if either of them brings a visible
        // gain.
        Climb(Tables.Load<GameConfigEquipDevour>().Root, row => row.Id, row => row.Stage, (row, below) =>
            IsSeen(WndType.Smithy, [.. row.PotentialAddBattleProp, .. row.BlessingAddBattleProp],
                [.. below.PotentialAddBattleProp, .. below.BlessingAddBattleProp]));
        // A higher ratio is enough by itself; the extra attributes are weighed only when the ratio
        // doesn't rise.
        Climb(Tables.Load<GameConfigEquipStar>().Root, row => row.EquipId, row => row.Star, (row, below) =>
            row.BattlePropRatio > below.BattlePropRatio || IsSeen(WndType.Smithy, row.ExtraBattleProp, below.ExtraBattleProp));
        Climb(Tables.Load<GameConfigArtifactStar>().Root, row => row.ArtifactId, row => row.Star,
            (row, below) => row.BattlePropRatio > below.BattlePropRatio);
        Climb(Tables.Load<GameConfigHolyDeviceLevel>().Root, row => row.Camp, row => row.Level,
            (row, below) => row.AddPropRatio > below.AddPropRatio);
        AllAdd(900);
    }

    /// <summary>
    /// Pairs each rung with its predecessor: steps 1, 2 and 3 give (2, 1) and (3, 2). The lowest
    /// rung has nothing below it and isn't judged, so a ladder of one rung adds no step to the
    /// count.
    /// </summary>
    private void Climb<T>(IEnumerable<T> rows, Func<T, int> ladder, Func<T, int> step, Func<T, T, bool> adds)
    {
        foreach (var ascent in rows.GroupBy(ladder).Select(rungs => rungs.OrderBy(step).ToList()))
        {
            foreach (var (row, below) in ascent.Skip(1).Zip(ascent))
            {
                steps++;
                if (!adds(row, below))
                    faults.Add($"{typeof(T).Name} {ladder(row)}: step {step(row)} adds nothing.");
            }
        }
    }

    /// <summary>Whether the heroes of a player who has just reached the function all gain by it.</summary>
    private static bool IsSeen(WndType function, IEnumerable<AddBattleProp> now, IEnumerable<AddBattleProp> before)
    {
        // The opening level is where heroes are weakest when they can first use the function, so a
        // small share is most easily lost there.
        var level = GotoFucManager.Instance.GetFunctionConfigOfId((int)function)!.OpenLevel;
        return Tables.Load<GameConfigHero>().Root.All(hero =>
        {
            // One attribute that ends higher is enough for a hero, but every hero needs one. If a
            // bonus leaves an attribute at 120 both before and after, that attribute doesn't
            // count.
            var (after, until) = (Final(hero, now), Final(hero, before));
            return after.Amounts.Any(gain => gain.Value > until[gain.Key]);
        });

        // Growth is added for each level above the first: a function opening at level 30 counts it
        // 29 times. Settled comes last, so the bonus is in before the values become final.
        AttributeSet Final(HeroEntity hero, IEnumerable<AddBattleProp> bonus) =>
            new AttributeSet().Add(hero.BaseBattleProp).Add(hero.AddBattleProp, level - 1).Add(bonus).Settled();
    }

    /// <summary>
    /// The minimum keeps a test from passing because its tables came up empty or short. Faults are
    /// asserted first, and at most 40 are printed.
    /// </summary>
    private void AllAdd(int atLeast)
    {
        Assert.True(faults.Count == 0, string.Join('\n', faults.Take(40)));
        Assert.True(steps >= atLeast, $"{steps}");
    }
}
