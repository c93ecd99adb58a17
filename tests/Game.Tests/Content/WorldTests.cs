/*
 * Checks the packaged tables against one another: chains of battles, links to where items drop,
 * goals, prices, skills and texts. The tables are loaded once into static fields, and each test
 * joins further ones by id and compares what one table promises with what another holds. Most
 * failures therefore mean that two sheets have drifted apart, and either may be the one to change.
 * Some tests also assert that their selection is not empty, since a check over no rows would pass.
 */
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Content;

/// <summary>What must hold between the packaged tables, beyond the contracts of single sheets.</summary>
public sealed class WorldTests
{
    /// <summary>
    /// Static fields are set from top to bottom: the fields below load from this one, and Waves
    /// also needs Levels. Moving them would break the whole class.
    /// </summary>
    private static readonly PackagedTables Shipped = PackagedTables.Shipped;
    private static readonly IList<LanguageEntity> Texts = Shipped.Load<GameConfigLanguage>("GameConfigLanguage_en_1").Root;
    private static readonly HashSet<int> Levels = [.. Shipped.Load<GameConfigChapter>().Root.Select(level => level.GetParentId())];

    /// <summary>Those of the story; purgatory's belong to levels that no map shows.</summary>
    private static readonly List<StoryChapterWaveEntity> Waves =
        [.. Shipped.Load<GameConfigChapterWave>().Root.Where(wave => Levels.Contains(wave.ParentId))];

    /// <summary>What achievements, the first week and the main quest ask for.</summary>
    private static readonly List<(int Counter, long Amount, string Content)> Goals =
    [
        .. Shipped.Load<GameConfigAchieveTask>().Root.Select(goal => (goal.TaskId, (long)goal.Target, goal.Content)),
        .. Shipped.Load<GameConfigAchieveWeek>().Root.Where(goal => goal.TaskType == 1)
            .Select(goal => (goal.TaskId, (long)goal.Value, goal.Content)),
        .. Shipped.Load<GameConfigMainlineTask>().Root.Select(step => (step.TaskId, (long)step.TargetValue, step.Content)),
    ];

    [Fact]
    public void TheRegistryHasTheDigestOfEveryTable()
    {
        var registry = Shipped.Load<GameConfigConfigFile>().Root;
        // Only the folder of this path is used, so no table need be called "any".
        var files = Directory.GetFiles(Path.GetDirectoryName(Shipped.PathOf("any"))!).Select(Path.GetFileNameWithoutExtension);

        // The registry cannot hold its own digest, so its name is added by hand before the lists
        // are compared. A file without an entry fails as surely as an entry without a file.
        Assert.Equal(files.Order(), registry.Select(entry => entry.ConfigId).Append(nameof(GameConfigConfigFile)).Order());
        Assert.Contains(registry, entry => entry.ConfigId == "GameConfigRechargeBonus2");
        // The digest is taken over the bytes of the file as packaged, in small hex letters, so a
        // table changed without its registry entry is caught.
        Assert.All(registry, entry =>
            Assert.Equal(Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(Shipped.PathOf(entry.ConfigId)))), entry.ConfigMD5));
    }

    [Fact]
    public void EachDifficultyIsOneChainOfBattlesWithNames()
    {
        var keys = Texts.Select(text => text.Key).ToHashSet();
        // Sorted by key, the battles of one difficulty must be linked in that same order.
        var difficulties = Waves.GroupBy(wave => wave.GetDifficult(), (_, waves) => waves.OrderBy(wave => wave.Key).ToList()).ToList();

        Assert.Equal(4, difficulties.Count);
        // The expected predecessors are the keys moved on by one: keys a, b, c call for 0, a, b. A
        // gap, a fork or a link into another difficulty breaks the match.
        Assert.All(difficulties, chain =>
            Assert.Equal(chain.Select(wave => wave.Key).Prepend(0).SkipLast(1), chain.Select(wave => wave.PreId)));
        Assert.All(Waves, wave => Assert.Subset(keys, new HashSet<string> { wave.TitleKey, wave.DescKey }));
        Assert.All(Shipped.Load<GameConfigChapter>().Root, level =>
        {
            Assert.Subset(keys, new HashSet<string> { level.NameKey, level.RoadKey });
            // The last box must ask for all the stars there are, three for each battle: 10 battles
            // call for 30. With more the box could not be opened, with fewer some stars would
            // count for nothing.
            Assert.Equal(3 * Waves.Count(wave => wave.ParentId == level.GetParentId()), level.BoxStar[^1]);
        });
    }

    /// <summary>So a golden skill that drives it to that still lands in full.</summary>
    [Fact]
    public void ABossWindsUpForAShieldForAsLongAsAGoldenSkillStrikes()
    {
        // Seconds of the longest golden skill, kept here by hand. It is not read from a table, so
        // it must follow if such a skill grows longer.
        const float LongestSkill = 1.4f;
        // Despite its name, IsBoss is matched with monster ids below, so it tells which monster is
        // the boss.
        var bosses = Waves.Select(static wave => wave.IsBoss).ToHashSet();
        var skills = Shipped.Load<GameConfigMonster>().Root.Where(stray => bosses.Contains(stray.Id))
            .SelectMany(static stray => stray.SkillIds).ToHashSet();
        // Rows of all levels are taken, so a shield may not wind up faster at a higher level
        // either.
        var shields = Shipped.Load<GameConfigSkillLevel>().Root
            .Where(skill => skills.Contains(skill.SkillId) && skill.Trigger == SkillTriggerCondition.BE_ATTACK_COUNT).ToList();
        Assert.NotEmpty(shields);
        Assert.All(shields, static skill => Assert.True(skill.SkillReleaseTime >= LongestSkill, $"{skill.SkillId}"));
    }

    [Fact]
    public void ALinkToAStoryLevelLeadsWhereTheItemOrItsFragmentDrops()
    {
        const int StoryFunction = 12;
        const int GearFragmentOffset = 5000;
        // Builds the level's id from the link's parameters, in the form that a wave's ParentId
        // has: parameters 2, 3, 5 give 3 * 1000 + 2 * 100 + 5 = 3205. Links with another number of
        // parameters are passed over.
        var links = Shipped.Load<GameConfigGetPath>().Root.Where(link => link is { Function: StoryFunction, Params.Count: 4 })
            .ToDictionary(link => link.Id, link => link.Params[1] * 1000 + link.Params[0] * 100 + link.Params[2]);
        var drops = Shipped.Load<GameConfigDrop>().Root.ToDictionary(drop => drop.Id, drop => drop.DropInfo.Select(entry => entry.Type));
        var promises = Shipped.Load<GameConfigItem>().Root
            .SelectMany(item => item.GetPath.Where(links.ContainsKey).Select(link => (item, link)));

        // Makes sure that links with such ids are among those checked, as the next assertion would
        // not miss them.
        Assert.Contains(promises, promise => promise.link % 1000 > 200);
        // Gear is looked for as its fragment, 5000 above its own id; other items are looked for as
        // they are. The first wave found stands for the whole level, and a link to a level without
        // waves makes First throw, which fails the test too.
        Assert.All(promises, promise => Assert.Contains(
            promise.item.Id + (promise.item.Type == (int)BagType.Equip ? GearFragmentOffset : 0),
            drops[Waves.First(wave => wave.ParentId == links[promise.link]).RewardDropId]));
    }

    /// <summary>Where a thing is sold, its list says so by itself. What else stands there must be true as well.</summary>
    [Fact]
    public void AnItemsListSendsNobodyWhereItIsNotGiven()
    {
        var items = Shipped.Load<GameConfigItem>().Root.ToDictionary(item => item.Id);
        // Lookups give an empty sequence for an unknown key, so items that are no box and have no
        // drop need no special case further down.
        var drops = Shipped.Load<GameConfigDrop>().Root.ToLookup(drop => drop.Id, drop => drop.DropInfo.Select(entry => entry.Type));
        var choices = Shipped.Load<GameConfigBoxExchange>().Root.ToLookup(choice => choice.BoxId, choice => choice.RewardId);
        var names = Texts.ToDictionary(text => text.Key, text => text.Name);
        // Boxes are opened first and fragments are then traded for the thing they make, so a
        // fragment inside a box counts as that thing.
        var given = GiftsByPlace().ToDictionary(
            place => place.Key, place => place.Value.SelectMany(WithContent).Select(ThingOf).ToHashSet());
        // Links are matched to places by the text the player reads, not by an id. Renaming a place
        // in the texts therefore means renaming its key in GiftsByPlace.
        var places = Shipped.Load<GameConfigGetPath>().Root.Where(link => given.ContainsKey(names[link.Desc]))
            .ToDictionary(link => link.Id, link => names[link.Desc]);

        // A place whose name matches no link would drop out without a word and never be checked.
        // The equal counts guard against that.
        Assert.Equal(given.Count, places.Count);
        // An artifact is only drawn in its lowest quality; the forge makes the others.
        Assert.Empty(
            from item in items.Values
            where (BagType)item.Type != BagType.Artifact
            from place in item.GetPath.Where(places.ContainsKey)
            where !given[places[place]].Contains(ThingOf(item.Id))
            select $"{item.Id} {names[item.Name]}: {places[place]}");

        // Goes one step deep: a box found inside another counts as itself, and its content is not
        // added.
        IEnumerable<int> WithContent(int item) =>
            [item, .. choices[item], .. drops[items[item].UseItemDrop].SelectMany(content => content)];

        // Whoever lacks a thing is helped by its fragments, and one that comes again turns into them.
        int ThingOf(int item) =>
            (BagType)items[item].Type is BagType.HeroFragment or BagType.EquipFragment ? items[item].SpecialParam : item;
    }

    /// <summary>What the places of the where-to-get lists give, by their names there. The story has a test of its own.</summary>
    private static Dictionary<string, IEnumerable<int>> GiftsByPlace()
    {
        var ranks = Shipped.Load<GameConfigRankReward>().Root.ToLookup(row => row.Type, row => row.RewardInfo);
        var draws = Shipped.Load<GameConfigDrawReward>().Root.ToLookup(prize => prize.Type, prize => prize.Id);
        // Shops with several shelves have types of 100 and more, of which the hundreds name the
        // shop: 1203 belongs to 12, while 11 stays 11.
        var goods = Shipped.Load<GameConfigStoreGood>().Root
            .ToLookup(good => good.Type < 100 ? good.Type : good.Type / 100, good => good.RewardType);
        // The keys must equal the English names of the places letter by letter. A new place in the
        // where-to-get lists is checked only once it has an entry here.
        return new()
        {
            ["Daily Quests"] = Types(Shipped.Load<GameConfigDailyTask>().Root.Select(quest => quest.RewardInfo)),
            ["Lost Cloister"] = Types(ranks[RankType.Reincarnation]),
            ["Summit"] = Types(
            [
                .. Shipped.Load<GameConfigSummitActiveReward>().Root.Select(box => box.RewardInfo),
                .. ranks[RankType.ScoreArenaRank], .. ranks[RankType.OutMasterGameRank],
            ]),
            ["Team Arena"] = Types(ranks[RankType.TeamArenaRank]),
            ["Team Chapters"] = Types(Shipped.Load<GameConfigTeamChapter>().Root.Select(row => row.DropReward)),
            ["Magic Tower"] = Types(Shipped.Load<GameConfigMagicTower>().Root.Select(floor => floor.RewardInfo)),
            ["Gifts"] = Types(
            [
                .. Shipped.Load<GameConfigSignIn>().Root.Select(day => day.RewardInfo),
                .. Shipped.Load<GameConfigPermanentActivity>().Root.Select(step => step.RewardInfo),
            ]),
            ["VIP"] = Types(Shipped.Load<GameConfigVipLevel>().Root.Select(level => level.RewardInfo)),
            ["7-Day Goals"] = Types(
            [
                .. Shipped.Load<GameConfigAchieveWeek>().Root.Select(goal => goal.RewardInfo),
                .. Shipped.Load<GameConfigAchieveWeekBox>().Root.Select(box => box.RewardInfo),
            ]).Concat(goods[11]),
            ["Alliance Altar"] = draws[1],
            ["Hero Altar"] = draws[2],
            ["Gear Altar"] = draws[3].Concat(draws[4]),
            ["Artifact Altars"] = draws[5].Concat(draws[6]),
            ["General Shop"] = goods[1],
            ["Hero Shop"] = goods[2],
            ["Ruins Shop"] = goods[3],
            ["Black Market"] = goods[4],
            ["Cloister Shop"] = goods[5],
            ["Tower Shop"] = new[] { 6, 7, 8, 9 }.SelectMany(stairs => goods[stairs]),
            ["Arena Shop"] = goods[10],
            ["Guild Shop"] = new[] { 12, 13, 14 }.SelectMany(shelf => goods[shelf]),
            ["Boss Shop"] = goods[15],
            ["Summit Shop"] = goods[16],
            ["Star Shop"] = goods[17],
        };

        static IEnumerable<int> Types(IEnumerable<IEnumerable<RewardInfo>> gifts) =>
            gifts.SelectMany(gift => gift).Select(thing => thing.Type);
    }

    [Fact]
    public void WhatRunesAndGearAreMadeOfIsGivenSomewhere()
    {
        // Drops, shops and altars count as sources. A material that came solely from quests or
        // other rewards would be reported as missing.
        var given = Shipped.Load<GameConfigDrop>().Root.SelectMany(row => row.DropInfo).Select(drop => drop.Type)
            .Concat(Shipped.Load<GameConfigStoreGood>().Root.Select(good => good.RewardType))
            .Concat(Shipped.Load<GameConfigDrawReward>().Root.Select(prize => prize.Id));
        var asked = Shipped.Load<GameConfigHeraldry>().Root.SelectMany(rune => rune.CostInfo)
            .Concat(Shipped.Load<GameConfigEquip>().Root.SelectMany(piece => piece.CostInfo)).Select(cost => cost.Type);

        Assert.Empty(asked.Except(given));
    }

    [Fact]
    public void NoGoalAsksForMoreThanThereIs()
    {
        var lord = new LordGrowth(Shipped);
        // The keys are the counters that goals name in TaskId, the values the highest amount each
        // can reach with the present tables. They are counted afresh from the rows, so adding a
        // hero or a floor raises the limit by itself. For 19 the lord with the fewest talents left
        // to learn sets the limit, because a goal must be within reach of each lord.
        var most = new Dictionary<int, long>
        {
            [1] = Shipped.Load<GameConfigPlayerLevel>().Root.Count,
            [2] = Shipped.Load<GameConfigHero>().Root.Count,
            [8] = Shipped.Load<GameConfigChapter>().Root.Sum(level => level.BoxStar[^1]),
            [17] = Shipped.Load<GameConfigGrade>().Root.Max(step => step.Grade),
            [19] = Shipped.Load<GameConfigMainHero>().Root.Min(row => lord.Talents.Values.Count(talent => !lord.IsInborn(row.Id, talent))),
            [22] = Shipped.Load<GameConfigMainHeroLevel>().Root.Max(row => row.Level),
            [26] = Shipped.Load<GameConfigMagicTower>().Root.Count,
            [27] = Shipped.Load<GameConfigEndlessCloisterWave>().Root.Count,
            [28] = Shipped.Load<GameConfigMirrorTrial>().Root.Count * Shipped.Load<GameConfigHero>().Root.Count,
            [41] = Shipped.Load<GameConfigHolyDeviceLevel>().Root.Count,
            [58] = Shipped.Load<GameConfigHeroFate>().Root.Count,
        };

        // A counter without an entry above has no known limit and passes whatever its goal asks. A
        // new kind of goal with an upper end needs its own line there.
        Assert.DoesNotContain(Goals, goal => goal.Amount > most.GetValueOrDefault(goal.Counter, long.MaxValue));
    }

    /// <summary>So that a bar below it, such as 0/3, is about the same.</summary>
    [Fact]
    public void AGoalTellsTheAmountThatItCounts()
    {
        // Counters from this number on are left out of the check, as are goals with an amount of
        // 1.
        const int battles = 200000;
        var texts = Texts.ToDictionary(text => text.Key, text => text.Name);

        // The texts hold a backslash and an n as two characters, not a real line break, and that
        // pair is what Split looks for. The amount must stand in the first line, so a {0} further
        // down does not count.
        Assert.All(
            Goals.Where(goal => goal.Counter < battles && goal.Amount > 1).Select(goal => texts[goal.Content].Split(@"\n")[0]),
            text => Assert.Contains("{0}", text));
    }

    [Fact]
    public void SettingsNameItemsAndBattlesThatExist()
    {
        var items = Shipped.Load<GameConfigItem>().Root.Select(item => item.Id).ToHashSet();
        // Settings are kept as text, so prices are found by their "type":number pairs, whichever
        // setting they stand in.
        var prices = Shipped.Load<GameConfigValues>().Root.SelectMany(setting => Regex.Matches(setting.Value, "\"type\":(\\d+)"));
        var settings = Shipped.Settings;

        // The first argument is the larger set: each item named by a price or by the star costs
        // must exist.
        Assert.Subset(items, prices.Select(price => int.Parse(price.Groups[1].Value)).Concat(settings.equipUpStarCostList).ToHashSet());
        // Only the first entry of each list is looked up as a battle's key, and it must be one of
        // the story's.
        Assert.All(
            [settings.passLevelForDifficulty[0], settings.passLevelForHell[0], settings.passLevelForNightmare[0]],
            key => Assert.Contains(Waves, wave => wave.Key == key));
    }

    /// <summary>What most heroes can do sets nobody apart.</summary>
    [Fact]
    public void ATraitOfTheRoadIsSharedByAThirdOfAllHeroesAtMost()
    {
        var heroes = Shipped.Load<GameConfigHero>().Root;
        Assert.All(heroes, static hero => Assert.InRange(hero.Special.Count, 1, 2));
        // A trait that no hero has does not appear in the counts. The third is a whole-number
        // division: of 50 heroes, 16 may share a trait.
        Assert.All(
            heroes.SelectMany(static hero => hero.Special).CountBy(static trait => trait),
            trait => Assert.InRange(trait.Value, 1, heroes.Count / 3));
    }

    [Fact]
    public void EverySkillHasTheEffectsAndSpeedsThatItsKindReads()
    {
        var effects = Shipped.Load<GameConfigEffect>().Root.ToDictionary(effect => effect.Id);
        var roles = Shipped.Load<GameConfigSkill>().Root.ToDictionary(skill => skill.SkillId, skill => (int)skill.Type);
        // Level 1 stands for the skill, so effects missing from a higher level alone would not
        // show here.
        var castOnTheRoad = Shipped.Load<GameConfigSkillLevel>().Root.Where(row => row.Level == 1 && roles[row.SkillId] is <= 4 or 13);

        Assert.All(castOnTheRoad, skill =>
        {
            // Gives, for each kind of skill, the least number of effects and of speeds on its
            // first effect. Kinds 13 and 21 need an effect for each entry of DamageCount. A kind
            // not named falls to the last arm and is held to one effect and no speed, so a new
            // kind that reads more needs an arm of its own.
            var (effectsNeeded, speedsNeeded) = (int)skill.Kind switch
            {
                13 or 21 => (skill.DamageCount.Count, 1),
                2 or 16 or 104 => (1, 3),
                1 or 3 or 8 or 12 or 14 or 22 or 106 or 107 => (1, 1),
                19 => (2, 1),
                23 => (3, 2),
                15 or 102 or 103 => (2, 0),
                _ => (1, 0),
            };
            // Stands before the check of speeds, which reads the first effect and would otherwise
            // end in an index error that does not name the skill.
            Assert.True(skill.SkillEffect.Count >= effectsNeeded, $"{skill.SkillId} lacks effects");
            Assert.True(effects[skill.SkillEffect[0]].MoveSpeed.Count >= speedsNeeded, $"{skill.SkillId} lacks speeds");
        });
    }

    /// <summary>
    /// Each part of the pattern is a trace of a number gone wrong: a brace left unfilled, a percent
    /// sign or double blank where a number is missing, a bonus of 0, "1 times", or three decimals.
    /// The blank before 0% matters, as 10% would match without it.
    /// </summary>
    [Fact]
    public void SkillTextsHaveAllTheirNumbers() =>
        Assert.All(
            Texts.Where(text => text.Key.StartsWith("skill_desc_")),
            text => Assert.DoesNotMatch(@"[{}]| %|  | 0%| 0 |plus 0\b| 1 times|\.\d{3}", text.Name));

    [Fact]
    public void EveryRandomNameIsOneThatAPlayerMayTake()
    {
        // Pairs each beginning, type 0, with each ending, type 1 or 2, so one long word in either
        // list can spoil many names.
        var names = from beginning in Texts.Where(text => text.Type == 0)
                    from ending in Texts.Where(text => text.Type is 1 or 2)
                    select beginning.Name + ending.Name;

        // If the shortest and the longest name are within the limits, so are all between them, and
        // there is no need to test each pair.
        Assert.InRange(names.Min(name => name.Length), Shipped.Settings.playerNameMinLength, Shipped.Settings.playerNameMaxLength);
        Assert.InRange(names.Max(name => name.Length), Shipped.Settings.playerNameMinLength, Shipped.Settings.playerNameMaxLength);
    }
}
