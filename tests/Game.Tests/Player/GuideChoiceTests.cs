/*
 * Puts made-up guides and moments before GuideChoice and checks which guide or step it picks,
 * without starting a game. Town, Fight, Plain and Aiming are patterns that fit each other, and a
 * case alters a copy in the point that it is about, so that this point decides. The cases lie in a
 * table under their names, and the theory is given only the name. A second theory walks through
 * steps that are written as short texts.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Player;

/// <summary>Which guide begins, and which step follows: one rule, and a case for each of its words.</summary>
public sealed class GuideChoiceTests
{
    /// <summary>
    /// Fight and Aiming share Battle and Aim, so they match until a case changes one side: a wave
    /// of 110102 instead of 110103 is enough for no guide.
    /// </summary>
    private const int Battle = 110103, Joss = 70018, Aim = 20003;

    /// <summary>
    /// Level 5 and quest 3 are what the limits in the cases are set against: a guide from level 6,
    /// up to level 4 or for quest 4 is refused.
    /// </summary>
    private static readonly GuideMoment Town = new() { Level = 5, MainQuest = 3, InTown = true, IsWon = _ => false };

    /// <summary>
    /// The caster is number 7, the same that one case notes for guide 50 to show that it does not
    /// begin again.
    /// </summary>
    private static readonly GuideMoment Fight = new()
    {
        Level = 5,
        Battle = BattleType.PveInstance,
        Wave = Battle,
        Event = BattleCastGuideInfo.CreateSkillCanCastEvent(Aim, instanceId: 7),
    };

    private static readonly GuideTaskEntity Plain = new() { Id = 110, Type = TaskType.Gstrong }, Aiming = new()
    {
        Id = 50,
        Type = TaskType.Gbattle,
        BattleType = (int)BattleType.PveInstance,
        BattleStoryId = Battle,
        BattleCastType = GuideBattleType.SkillCanCast,
        BattleSkillId = Aim,
    };

    /// <summary>
    /// Chosen is the id of the guide that begins, or 0 for none. Static fields are set in the order
    /// in which they are written, so the patterns must stay above this table. In the case of the
    /// guide that follows another, 110 waits for 120, which is known but has not ended, and 120
    /// cannot begin without a new level shown: hence 0. With 120 not in the list, 110 begins. A
    /// name used twice would replace the earlier case silently.
    /// </summary>
    private static readonly Dictionary<string, (GuideMoment Now, GuideTaskEntity[] Guides, int Chosen)> Cases = new()
    {
        ["the lowest id comes first"] = (Town, [With(Plain, guide => guide.Id = 120), Plain], 110),
        ["a new level comes before all"] = (Town with { IsLevelShown = true }, [Plain, Level(900, 5)], 900),
        ["a new level is spoken of only at that level"] = (Town with { IsLevelShown = true }, [Level(900, 4)], 0),
        ["and only over its popup"] = (Town, [Level(900, 5)], 0),
        ["one plays once"] = (Town with { Ended = new HashSet<int> { 110 } }, [Plain], 0),
        ["a loop plays again"] = (Town with { Ended = new HashSet<int> { 110 } }, [With(Plain, guide => guide.Type = TaskType.Gloop)], 110),
        ["but not twice in a scene"] =
            (Town with { Played = new HashSet<int> { 110 } }, [With(Plain, guide => guide.Type = TaskType.Gloop)], 0),
        ["below its level"] = (Town, [With(Plain, guide => guide.Level = 6)], 0),
        ["above its last level"] = (Town, [With(Plain, guide => guide.LevelLimit = 4)], 0),
        ["another step of the main quest"] = (Town, [With(Plain, guide => guide.Page = "mianlineId|4")], 0),
        ["its step of the main quest"] = (Town, [With(Plain, guide => guide.Page = "mianlineId|3")], 110),
        ["before the guide that it follows"] = (Town, [With(Plain, guide => guide.PreGuideId = 120), With(Level(120, 9), _ => { })], 0),
        ["after a guide that nobody knows"] = (Town, [With(Plain, guide => guide.PreGuideId = 120)], 110),
        ["a battle that is still closed"] = (Town, [With(Plain, guide => guide.StoryId = Battle)], 0),
        ["a battle that is open"] = (Town with { IsOpen = key => key == Battle }, [With(Plain, guide => guide.StoryId = Battle)], 110),
        ["something that is missing"] = (Town, [With(Plain, guide => guide.BagItemInfo.Add(new RewardInfo { Type = Joss, Num = 1 }))], 0),
        ["a popup lies over the town"] = (Town with { IsQuiet = false }, [Plain], 0),
        ["a town's guide in a battle"] = (Fight, [Plain], 0),
        ["a skill is ready"] = (Fight, [Aiming], 50),
        ["of the same caster again"] = (Fight with { Casters = new Dictionary<int, int> { [50] = 7 } }, [Aiming], 0),
        ["another skill is ready"] = (Fight, [With(Aiming, guide => guide.BattleSkillId = 1)], 0),
        ["a lesson for any battle"] = (Fight, [With(Aiming, ForAnyBattle)], 40),
        ["another battle"] = (Fight with { Wave = 110102 }, [Aiming], 0),
        ["a battle that only had to be open"] =
            (Fight with { IsOpen = _ => true }, [With(Aiming, guide => guide.StoryId = Battle - 1)], 0),
        ["a battle that is won"] = (Fight with { IsWon = key => key == Battle }, [Aiming], 0),
        ["a battle of another kind"] = (Fight with { Battle = BattleType.PveEndless }, [Aiming], 0),
        ["nothing has happened yet"] = (Fight with { Event = null }, [Aiming], 0),
        ["until a battle is won"] = (Town, [With(Plain, Limit)], 110),
        ["and no longer"] = (Town with { IsWon = key => key == Battle }, [With(Plain, Limit)], 0),
    };

    public static TheoryData<string> CaseNames => [.. Cases.Keys];

    /// <summary>
    /// No choice counts as 0, so no guide in the table may have that id.
    /// </summary>
    [Theory]
    [MemberData(nameof(CaseNames))]
    public void TheRightGuideBegins(string name) =>
        Assert.Equal(Cases[name].Chosen, GuideChoice.Next(Cases[name].Guides, Cases[name].Now)?.Id ?? 0);

    /// <summary>Steps as "number", "number>next", "number-" for one that makes no sense here.</summary>
    [Theory]
    [InlineData("0 1 2", "0 1 2")]
    [InlineData("0 1>3 2 3", "0 1 3")]
    [InlineData("0 1- 2", "0 2")]
    [InlineData("0 1- 2-", "0")]
    [InlineData("0 2", "0")]
    [InlineData("0 1>1", "0 1 1 1")]
    [InlineData("0->0", "")]
    public void StepsFollowEachOther(string written, string played)
    {
        // The number of a step is its key, so writing one twice throws.
        var steps = written.Split(' ').Select(StepOf).ToDictionary(step => step.Step);
        var order = new List<int>();
        // Starts before the first step, with none done and -1 as the place, and feeds each answer
        // back in. In "0 1>3 2 3" step 1 sends on to 3, and as there is no 4, the walk ends. The
        // limit of four stops a step that leads to itself: "0 1>1" gives 0 1 1 1.
        for (var (done, at) = ((GuideStepEntity?)null, -1);
            order.Count < 4 && GuideChoice.NextStep(steps, done, at, inBattle: true, -1) is { } next;)
        {
            order.Add(next);
            (done, at) = (steps[next], next);
        }

        Assert.Equal(played, string.Join(' ', order));
    }

    private static GuideStepEntity StepOf(string written)
    {
        // "0->0" falls into "0-" and "0": the first part gives the number and, by its dash, the
        // start that does not fit; the second is where it leads.
        var parts = written.Split('>');
        var step = new GuideStepEntity { Step = int.Parse(parts[0].TrimEnd('-')) };
        if (parts[0].EndsWith('-'))
            step.Start = GuideStart.GbattlePass;
        if (parts.Length > 1)
            step.StartData.Add(new KeyValEntity { Key = "skipToStep", Value = parts[1] });
        return step;
    }

    /// <summary>
    /// The change goes to a clone, as the patterns serve many cases and would carry it into the
    /// others.
    /// </summary>
    private static GuideTaskEntity With(GuideTaskEntity guide, Action<GuideTaskEntity> change)
    {
        var changed = guide.Clone();
        change(changed);
        return changed;
    }

    /// <summary>
    /// Such a guide begins only while a new level is shown, and only if its level is the player's
    /// own.
    /// </summary>
    private static GuideTaskEntity Level(int id, int level) => new() { Id = id, Type = TaskType.Gupgrade, Level = level };

    /// <summary>
    /// Zero for battle and kind fits whichever is being fought. The id 40 tells this guide from the
    /// 50 that it is made from.
    /// </summary>
    private static void ForAnyBattle(GuideTaskEntity guide) => (guide.Id, guide.BattleStoryId, guide.BattleType) = (40, 0, 0);

    /// <summary>
    /// Here the battle is the one that ends the guide, not the one in which it plays: 110 begins
    /// until it is won, then none.
    /// </summary>
    private static void Limit(GuideTaskEntity guide) => (guide.Type, guide.BattleStoryId) = (TaskType.GstoryLimit, Battle);
}
