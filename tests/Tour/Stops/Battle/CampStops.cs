/*
 * Replays battles between two camps and pictures their turning points. Most stops call Begin,
 * which starts a replay through the console, then Film for pictures at given seconds, and
 * AwaitResult or Skip for the end. Guilds and EveryRageSkill build the battle's document
 * themselves and hand it to PvpBattleLogManager. The running replay is reached through
 * PvpScheduler.Instance, so one must have begun before the helpers look at its View.
 */
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Tour;

internal static class CampStops
{
    private const float Stride = 0.05f;
    /// <summary>
    /// Counted in frames of one Stride: 1200 frames are 60 seconds, and 19 frames are 0.95 seconds
    /// from the start of a rage skill to its picture.
    /// </summary>
    private const int HeroesInABattle = 12, MostFrames = 1200, FramesToTheBlow = 19, Toughness = 200_000;

    /// <summary>A battle from the first step to the result, won against somebody weak.</summary>
    [Stop]
    private static void Victory(TestGame game)
    {
        Begin(game.Enter(advanced: true), 10110101, rank: 5000);
        Film(game, "camp-victory", 0.8f, 1.4f, 4, 7, 10);
        AwaitResult(game, "camp-victory");
    }

    /// <summary>
    /// The same play as in Victory; only the rank differs, and whoever stands at rank 10 is too
    /// strong for this team.
    /// </summary>
    [Stop]
    private static void Defeat(TestGame game)
    {
        Begin(game.Enter(advanced: true), 10110101, rank: 10);
        Film(game, "camp-defeat", 5);
        AwaitResult(game, "camp-defeat");
    }

    /// <summary>A lord whose heroes have all fallen.</summary>
    [Stop]
    private static void LastStand(TestGame game)
    {
        Begin(game.Enter(advanced: true), 10110101, rank: 300);
        var own = PvpScheduler.Instance!.View.GetActionCamp(PvpCampType.Attack);
        // Gives up after 60 seconds without failing, and the film then shows whatever is going on.
        for (var frame = 0; frame < MostFrames && own.LoneLord is null; frame++)
            game.App.Step(1, Stride);
        Film(game, "camp-last-stand", 0.5f, 1, 1.5f, 2, 2.5f, 3, 3.5f, 4, 5);
    }

    /// <summary>Somebody's fall, from the blow on.</summary>
    [Stop]
    private static void Falls(TestGame game)
    {
        Begin(game.Enter(advanced: true), 10110101, rank: 5000);
        for (var frame = 0; frame < MostFrames && !PvpScheduler.Instance!.View.Players.Any(static player => player.IsDead); frame++)
            game.App.Step(1, Stride);
        Film(game, "camp-fall", 0.1f, 0.3f, 0.5f, 0.8f, 1.1f, 1.5f);
    }

    /// <summary>Plays with several players a side, and their results.</summary>
    [Stop]
    private static void Relays(TestGame game)
    {
        game.Enter(advanced: true);
        foreach (var play in (int[])[90110101, 50110101, 180110101])
        {
            Begin(game, play, rank: 300);
            Film(game, $"camp-{play}", 1.6f, 5);
            // The result is called up at once instead of being played out, as several players a
            // side would take long.
            Skip(game, $"camp-{play}-result");
        }
    }

    /// <summary>A war of guilds, one player after the other, with its introduction and its result.</summary>
    [Stop]
    private static void Guilds(TestGame game)
    {
        game.Enter(advanced: true);
        // The document is built inside Read, because the opponents are drawn from that player's
        // Turn.
        PvpBattleLogManager.Instance.Replay(game.Server.Running.Read(player =>
        {
            // Each side takes four neighbours on the ladder: ranks 100 to 103 attack, and 200 to
            // 203 defend.
            var document = CampBattles.Document(player.Turn, PvpPlayId.SocietyWar, From(player.Turn, 100), From(player.Turn, 200));
            (document["attack"]["societyInfo"], document["defend"]["societyInfo"]) =
                (Guild("The Lanterns", "Larkby", 2), Guild("Highmark Rooks", "Sorkin", 5));
            return document;
        }));
        game.AwaitScene();
        Film(game, "camp-guilds", 1, 4, 8);
        Skip(game, "camp-guilds-result");

        static JsonValue Guild(string name, string leader, int look) => new()
        {
            ["name"] = name, ["lordName"] = leader, ["level"] = look + 2,
            ["icon"] = look, ["iconBg"] = look, ["frame"] = look, ["frameBg"] = look + 1,
        };
        static IEnumerable<JsonValue> From(Turn turn, int rank) =>
            Enumerable.Range(rank, 4).Select(place => Opponents.OnLadder(turn, place));
    }

    /// <summary>The rage skill of everybody, shortly after it has struck.</summary>
    [Stop]
    private static void EveryRageSkill(TestGame game)
    {
        game.Enter(advanced: true);
        var heroes = HeroManager.Instance.GetHeroConfig().Keys.Where(KnapsackType.IsHero).Order().ToList();
        // Twelve heroes fight in each battle, and the chunk's number becomes that battle's seed.
        // The last group may be smaller.
        foreach (var (number, group) in heroes.Chunk(HeroesInABattle).Index())
        {
            PvpBattleLogManager.Instance.Replay(game.Server.Running.Read(player => Tough(player.Turn, group, number)));
            game.AwaitScene();
            Dictionary<int, int> begun = [];
            var left = group.Length;
            for (var frame = 0; frame < MostFrames && left > 0; frame++)
            {
                game.App.Step(1, Stride);
                // TryAdd keeps the frame at which a caster was first seen raging, though the state
                // lasts for many frames. Seen at frame 40, the hero is pictured at frame 59, and
                // only once.
                foreach (var caster in PvpScheduler.Instance!.View.Players.Where(IsRaging))
                    begun.TryAdd(caster.Player.ID, frame);
                foreach (var (hero, _) in begun.Where(cast => cast.Value + FramesToTheBlow == frame))
                {
                    game.Picture($"camp-rage-{hero}", settle: false);
                    left--;
                }
            }
            // Fails if somebody in the group had no rage picture within the 1200 frames, so a
            // missing hero does not pass unnoticed.
            Assert.Equal(0, left);
        }

        static bool IsRaging(PvpActionPlayer player) => player.Ctrl is { Animator.State: "Skill_3" };
    }

    /// <summary>Two teams of the same people, who last until everybody has had a turn.</summary>
    private static JsonValue Tough(Turn turn, int[] heroes, int seed)
    {
        // Twelve heroes make six against six; an odd group of seven makes three against four.
        var half = heroes.Length / 2;
        var document = CampBattles.Document(turn, PvpPlayId.Arena, [Team(1, heroes[..half])], [Team(2, heroes[half..])]);
        document["battleSeed"] = seed;
        return document;

        JsonValue Team(int number, int[] members)
        {
            // Spreads the members over three rows of five places: members 0, 1 and 2 go to 0, 5
            // and 10, and members 3, 4 and 5 to 1, 6 and 11.
            var places = members.Select((hero, place) => (place % 3 * 5 + place / 3, hero));
            var team = Opponents.Make(turn, number, new(Day: 40, Factor: 1), places);
            // The lord gets the same health as his heroes, so that the battle does not end before
            // the slowest has cast.
            foreach (var fighter in team["teamHeros"].Append(team["mainHero"]))
                fighter["battleProp"].Find("attr", (int)AttributeType.MaxHp)!["value"] = Toughness;
            return team;
        }
    }

    private static void Begin(TestGame game, int play, int rank)
    {
        game.Console($"camp {play} {rank}");
        game.AwaitScene();
    }

    /// <summary>Pictures after so many seconds of the replay.</summary>
    private static void Film(TestGame game, string name, params float[] moments)
    {
        // Runs on across all moments, so these count from the start of the film and must be given
        // in rising order. After 0.8, a moment of 1.4 adds only 0.6 seconds.
        var shown = 0f;
        foreach (var moment in moments)
        {
            for (; shown < moment; shown += Stride)
                game.App.Step(1, Stride);
            game.Picture($"{name}-{moment:00.0}", settle: false);
        }
    }

    /// <summary>The last blow, the winners' moment, and the result.</summary>
    private static void AwaitResult(TestGame game, string name)
    {
        // Hurries through the fight at threefold speed. The clock falling below 1 then marks the
        // slow motion of the last blow.
        PvpScheduler.Instance!.CurTimeScale = 3;
        Until(() => Clock.Scale < 1);
        game.App.Step(3, Stride);
        game.Picture($"{name}-last-blow", settle: false);
        Until(() => PvpScheduler.Instance!.View.Players.Any(player => player.Ctrl?.Animator.State == "Jump"));
        game.App.Step(5, Stride);
        game.Picture($"{name}-cheers", settle: false);
        Until(() => UIManager.Find<PvpBattleResultController>() is not null);
        game.App.Step(30, Stride);
        game.Picture($"{name}-result", settle: false);

        void Until(Func<bool> isSo)
        {
            // Stops after 4000 frames, or 200 seconds, even if the condition has not come true;
            // the picture is then taken all the same.
            for (var frame = 0; frame < 4000 && !isSo(); frame++)
                game.App.Step(1, Stride);
        }
    }

    private static void Skip(TestGame game, string name)
    {
        // Ends the replay from the view, then gives the result 1.5 seconds to come in.
        PvpScheduler.Instance!.View.OnEndGame();
        game.App.Step(30, Stride);
        game.Picture(name, settle: false);
    }
}
