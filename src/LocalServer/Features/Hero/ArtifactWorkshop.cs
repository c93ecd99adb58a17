/*
 * Changes single artifacts, melts spare ones down and makes new ones from fragments. Requests
 * about one artifact begin with Find, which checks the window and fetches the owned record; they
 * then test their conditions, take the price and write to that record. BreakThrough and Fuse are
 * paid with other artifacts, which TakeGifts removes. New talents wait in tempTalents until
 * ChooseTalents moves them to talentList or drops them. The two lists differ in form: tempTalents
 * holds bare talent ids, talentList holds records made by Reliquary.Talent.
 */
namespace Sixways.LocalServer;

/// <summary>What is done to an artifact besides forging: new talents, a new grade, stars, breakthroughs, fusing and melting.</summary>
public static class ArtifactWorkshop
{
    private const int MostMelted = 8;

    /// <summary>The new talents wait beside the old ones until the player has chosen.</summary>
    [Command(NetProtocol.ON_ARTIFACT_CHANGE)]
    private static void DrawTalents(Player player, Arguments args)
    {
        var (growth, artifact) = Find(player, args);
        var quality = growth.QualityOf(artifact.GetInt("artifactId"))!;
        // Talents that still wait block another draw, so the player has to keep or drop them
        // first.
        Refusal.If(quality.TalentCount < 1 || artifact["tempTalents"].GetLength() > 0, Refused.BadArguments);
        player.Spend(quality.ForgeCost);
        artifact["tempTalents"] = JsonValue.Array(Reliquary.DrawTalents(player, quality.TalentCount).Select(talent => (JsonValue)talent));
    }

    [Command(NetProtocol.ON_ARTIFACT_CHANGE_SAVE)]
    private static void ChooseTalents(Player player, Arguments args)
    {
        var (_, artifact) = Find(player, args);
        Refusal.If(artifact["tempTalents"].GetLength() == 0, Refused.BadArguments);
        // With save at 0 the old talents stay. The waiting list is emptied either way, which opens
        // the way for the next draw.
        if (args.Int("save", 0, 1) == 1)
            artifact["talentList"] = JsonValue.Array(artifact["tempTalents"].Select(talent => Reliquary.Talent(talent.GetInt())));
        artifact["tempTalents"] = JsonValue.Array();
        Reliquary.Settle(player, artifact);
    }

    /// <summary>The new grade may be better or worse.</summary>
    [Command(NetProtocol.ON_ARTIFACT_QUALITY_CHANGE)]
    private static void Refine(Player player, Arguments args)
    {
        var (growth, artifact) = Find(player, args);
        var (artifactId, grade) = (artifact.GetInt("artifactId"), artifact.GetInt("grade"));
        // Only artifacts with an ExclusiveHero can be refined, and the price asked for below is
        // taken to exist for them.
        Refusal.If(growth.Artifacts[artifactId].ExclusiveHero == 0, Refused.BadArguments);
        Refusal.If(grade >= growth.MaxGrade, Refused.AtHighestLevel);
        player.Spend([growth.RefiningCost(artifactId)!]);
        artifact["grade"] = Reliquary.DrawGrade(player);
        Reliquary.Settle(player, artifact);
    }

    [Command(NetProtocol.ON_ARTIFACT_STAR)]
    private static void RaiseStar(Player player, Arguments args)
    {
        // The request calls its field artifactId, but the text is looked up as the uuid is
        // elsewhere, to find an owned artifact. The id for the tables comes from the record.
        var (growth, artifact) = Find(player, args, "artifactId");
        var next = growth.Stars.GetValueOrDefault((artifact.GetInt("artifactId"), artifact.GetInt("starLevel") + 1))
            ?? throw new Refusal(Refused.AtHighestLevel);
        // Two conditions share one refusal: the player's level and the artifact's grade.
        Refusal.If(player.Level < player.Settings.artifactStarOpenLv || artifact.GetInt("grade") < ArtifactGrowth.StarGrade,
            Refused.LevelTooLow);
        player.Spend(next.CostInfo);
        artifact["starLevel"] = next.Star;
        Reliquary.Settle(player, artifact);
    }

    /// <summary>The artifacts given away are gone, whether it succeeds or not.</summary>
    [Command(NetProtocol.ON_ARTIFACT_BREACH)]
    private static void BreakThrough(Player player, Arguments args)
    {
        var (growth, artifact) = Find(player, args);
        var (artifactId, cap) = (artifact.GetInt("artifactId"), artifact.GetInt("maxLevel"));
        Refusal.Unless(growth.Levels.ContainsKey(cap + 1), Refused.AtHighestLevel);
        var given = TakeGifts(player, args, artifact, growth.QualityOf(artifactId)!.SurmountCostMaxCount);
        var chance = growth.BreakthroughChance(artifactId, given.Select(gift => gift.GetInt("artifactId")));
        // The chance is in percent here, not per mille as in forging: at 35, a roll of 0.34 gives
        // 34 and succeeds, 0.36 gives 36 and fails.
        var succeeds = player.Random.NextSingle() * 100 < chance;
        // Success raises the cap and not the level, and the cap stops at the highest level of the
        // tables.
        if (succeeds)
            artifact["maxLevel"] = Math.Min(growth.HighestLevel, cap + ArtifactGrowth.LevelsOfABreakthrough);
        player.Tell(NetCall.ON_ARTIFACT_BREACH, new JsonValue { ["result"] = succeeds ? 1 : 0 });
    }

    /// <summary>
    /// The artifact keeps all that it has, and gains the talents that its new quality has room for. So do new ones that still wait.
    /// </summary>
    [Command(NetProtocol.ON_ARTIFACT_SYNTHESIS)]
    private static void Fuse(Player player, Arguments args)
    {
        var (growth, artifact) = Find(player, args);
        var artifactId = artifact.GetInt("artifactId");
        var (next, quality) = (growth.GetNextQualityId(artifactId), growth.Artifacts[artifactId].Quality);
        Refusal.If(next == 0 || quality >= player.Settings.artifactComposeQualityLimit, Refused.AtHighestLevel);
        var given = TakeGifts(player, args, artifact, growth.GetArtifactSynthesisMaxCount(artifactId));
        // TakeGifts limits the number only from above, so the exact number and the equal quality
        // are tested here.
        var isWhole = given.Count == growth.GetArtifactSynthesisMaxCount(artifactId)
            && given.TrueForAll(gift => growth.Artifacts[gift.GetInt("artifactId")].Quality == quality);
        Refusal.Unless(isWhole, Refused.BadArguments);
        artifact["artifactId"] = next;
        var (talents, waiting) = (artifact["talentList"], artifact["tempTalents"]);
        // Missing draws only the difference to the room of the new quality: with room for 3 and 2
        // talents held, one is added. The ids held go along as a list of their own, so adding to
        // talents does not disturb it.
        foreach (var talent in Missing([.. talents.Select(had => had.GetInt("talentId"))]))
            talents.Add(Reliquary.Talent(talent));
        // An empty waiting list stays empty. Filling it would offer a choice that nobody paid for
        // and would block DrawTalents.
        foreach (var talent in waiting.GetLength() > 0 ? Missing([.. waiting.Select(had => had.GetInt())]) : [])
            waiting.Add(talent);
        Reliquary.Settle(player, artifact);

        List<int> Missing(List<int> had) => Reliquary.DrawTalents(player, growth.QualityOf(next)!.TalentCount - had.Count, had);
    }

    [Command(NetProtocol.ON_ARTIFACT_DECOMPOSE)]
    private static void Melt(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Smithy);
        var (growth, artifacts) = (player.Tables.Lookup<ArtifactGrowth>(), Reliquary.Spare(player, args.Texts("ids"), MostMelted));
        Reliquary.Remove(player, artifacts);
        // The removed records are still at hand in the list, and their ids and levels decide what
        // comes back.
        var returns = growth.MeltingReturn(artifacts.Select(artifact => (artifact.GetInt("artifactId"), artifact.GetInt("level"))));
        foreach (var (item, count) in returns)
            player.Give(item, count, shown: true);
    }

    [Command(NetProtocol.ON_ARTIFACT_FRAGMENT_SYNTHESIS)]
    private static void MakeOfFragments(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Artifact);
        var row = player.Tables.Lookup<ArtifactGrowth>().Artifacts.GetValueOrDefault(args.Int("artifactId"));
        // An artifact without a fragment cost cannot be made this way, or it would come for
        // nothing.
        Refusal.If(row == null || row.CostInfo.Count == 0, Refused.BadArguments);
        var count = args.Count("num");
        player.Spend(row!.CostInfo, count);
        player.Give(row.Id, count, shown: true);
    }

    private static (ArtifactGrowth Growth, JsonValue Artifact) Find(Player player, Arguments args, string field = "uuid")
    {
        player.RequireOpen(WndType.Artifact);
        return (player.Tables.Lookup<ArtifactGrowth>(), Reliquary.Owned(player, args.Text(field)));
    }

    private static List<JsonValue> TakeGifts(Player player, Arguments args, JsonValue artifact, int most)
    {
        var gifts = Reliquary.Spare(player, args.Texts("donate"), most);
        // The artifact being worked on may not pay for its own change, as it would be removed
        // along with the gifts. The test has to come before the removal.
        Refusal.If(gifts.Contains(artifact), Refused.BadArguments);
        Reliquary.Remove(player, gifts);
        return gifts;
    }
}
