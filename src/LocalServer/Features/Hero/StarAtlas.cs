/*
 * Holds two collections for each player: atlas entries, which give an owned hero an atlas level,
 * and pages of lit stars. The commands check the request, change these sections and finish with
 * Reckon, which sums up all heroes and then the lord; while that runs, the Strengthen listeners
 * read the entries and lit stars back as attributes. A running total of star points links the
 * pages: Light raises it, Empty lowers it, and it decides which pages open and which close again
 * after a reset.
 */
namespace Sixways.LocalServer;

/// <summary>The book of heroes and the pages of stars. What they give counts for every hero, and for the lord.</summary>
public static class StarAtlas
{
    public static readonly Section Entries = new("heroAtlasInfo", "[]")
    {
        Notify = Notify.Records("heroId", changed: NetCall.ON_UPDATE_HERO_ATLAS, changedInOneArray: true),
    };

    public static readonly Section Pages = new("starAtlasInfo", "[]")
    {
        Notify = Notify.Records(
            "starAtlasId", changed: NetCall.ON_UPDATE_STAR_ATLAS, gone: NetCall.ON_DELETE_STAR_ATLAS, changedInOneArray: true),
    };

    /// <summary>
    /// PointsSpent must move together with the positions of the pages, as in Light and Empty,
    /// because pages open and close by it. NextReset is the time before which Reset refuses.
    /// </summary>
    private static readonly Section PointsSpent = new("starPositionCost", "0"), NextReset = new("resetAtlasCdTime", "0");

    [Command(NetProtocol.ON_UNLOCK_HERO_ATLAS)]
    private static void Enter(Player player, Arguments args)
    {
        var heroId = Roster.Owned(player, args.Int("heroId")).GetInt("heroId");
        Refusal.If(player[Entries].Find("heroId", heroId) != null, Refused.AlreadyClaimed);
        // The level starts at -1 so that RaiseTo goes through level 0 and pays its reward.
        // Starting at 0 would make RaiseTo refuse, since the wanted level would not be above the
        // present one.
        player[Entries].Add(new JsonValue { ["heroId"] = heroId, ["level"] = -1 });
        RaiseTo(player, heroId, level: 0);
    }

    [Command(NetProtocol.ON_HERO_ATLAS_LEVEL_UP)]
    private static void Raise(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        Refusal.If(player[Entries].Find("heroId", hero.GetInt("heroId")) == null, Refused.NotOwned);
        // The hero's own star level is the upper bound of the atlas level that may be asked for.
        RaiseTo(player, hero.GetInt("heroId"), args.Int("atlasLevel", 1, hero.GetInt("starLevel")));
    }

    /// <summary>Every level on the way pays its star points.</summary>
    private static void RaiseTo(Player player, int heroId, int level)
    {
        var entry = player[Entries].Find("heroId", heroId)!;
        Refusal.If(level <= entry.GetInt("level"), Refused.AtHighestLevel);
        // Going from level 2 to 5 pays the rows 3, 4 and 5. A level without a row in the tables
        // ends the command with a refusal.
        for (var next = entry.GetInt("level") + 1; next <= level; next++)
        {
            var row = Atlas(player).Heroes.GetValueOrDefault((heroId, next)) ?? throw new Refusal(Refused.AtHighestLevel);
            foreach (var reward in row.RewardInfo)
                player.Give(reward.Type, reward.Num);
        }
        // Strengthen looks up the row by this level, so it has to be written before Reckon.
        entry["level"] = level;
        Reckon(player);
    }

    [Command(NetProtocol.ON_UNLOCK_STAR_POSITION)]
    private static void Light(Player player, Arguments args)
    {
        player.RequireOpen(WndType.StarAtlas);
        var page = player[Pages].Find("starAtlasId", args.Int("starAtlasId")) ?? throw new Refusal(Refused.NotOpen);
        var (pageId, lit) = (page.GetInt("starAtlasId"), LitOn(page));
        var dark = Atlas(player).Dark(pageId, args.Int("positionId"), lit);
        // A single dark star may be lit without oneKey, while two or more need oneKey to be 1. An
        // empty list means there is nothing to light.
        Refusal.If(dark.Count == 0 || (dark.Count > 1 && args.Int("oneKey", 0, 1) == 0), Refused.BadArguments);
        foreach (var (item, count) in AtlasGrowth.CostOf(dark))
            player.Spend(item, count);
        foreach (var star in dark.AsEnumerable().Reverse())
            page["positions"].Add(star.StarPositionId);
        // The points are added before OpenPages, which compares them with the cost of each page.
        // If the total goes from 28 to 30, a page that costs 30 opens in this same command.
        player.Add(PointsSpent, Atlas(player).PointsIn(pageId, dark.Select(star => star.StarPositionId)));
        OpenPages(player);
        Reckon(player);
    }

    /// <summary>All that went into the page comes back. Pages that were opened by its points close, and give back theirs.</summary>
    [Command(NetProtocol.ON_RESET_START_ATLAS)]
    private static void Reset(Player player, Arguments args)
    {
        player.RequireOpen(WndType.StarAtlas);
        Refusal.If(player.Now < player[NextReset].GetLong(), Refused.AtlasResetLately);
        var page = player[Pages].Find("starAtlasId", args.Int("starAtlasId")) ?? throw new Refusal(Refused.NotOpen);
        // The origin stars count among the positions too, so a page with a single entry has
        // nothing to reset.
        Refusal.If(page["positions"].GetLength() < 2, Refused.BadArguments);
        Empty(player, page);
        player[NextReset] = player.Now + player.Settings.resetStarAtlasCdTime;
        // Each closed page takes its points out of the total, which can make another page too
        // dear, so the search starts anew every time. Say the pages cost 0, 10 and 20 and hold 12,
        // 9 and 3 points: resetting the first leaves 12, the third closes and leaves 9, then the
        // second closes as well.
        while (player[Pages].LastOrDefault(IsTooDear) is { } closed)
        {
            // Emptying comes before removal, because the refund and the points are worked out from
            // the positions still in the record.
            Empty(player, closed);
            player[Pages].RemoveAll(held => ReferenceEquals(held, closed));
        }
        Reckon(player);

        bool IsTooDear(JsonValue held) => Atlas(player).Pages[held.GetInt("starAtlasId")].CostInfo > player[PointsSpent].GetInt();
    }

    private static void Empty(Player player, JsonValue page)
    {
        var (atlas, pageId) = (Atlas(player), page.GetInt("starAtlasId"));
        var lit = LitOn(page);
        // A lit position that has no row in the tables is dropped here and brings no refund.
        foreach (var (item, count) in AtlasGrowth.CostOf(
            lit.Select(star => atlas.GetStarPositionEntity(pageId, star)).OfType<StarPositionEntity>()))
            player.Give(item, count);
        player.Add(PointsSpent, -atlas.PointsIn(pageId, lit));
        // The page goes back to the state in which OpenPages creates it, with its origin stars
        // lit, not to an empty list.
        page["positions"] = OriginOf(player, pageId);
    }

    /// <summary>A page opens as soon as enough points have been spent on the others.</summary>
    private static void OpenPages(Player player)
    {
        var isOpen = player.HasOpen(WndType.StarAtlas);
        // When the feature is closed to the player, the filter lets no row through and nothing
        // opens.
        foreach (var row in Atlas(player).Pages.Values.Where(row => isOpen && row.CostInfo <= player[PointsSpent].GetInt()))
        {
            // Pages already held are skipped, so this can run at each login, level gain and lit
            // star without adding one twice.
            if (player[Pages].Find("starAtlasId", row.Id) != null)
                continue;
            var page = new JsonValue { ["starAtlasId"] = row.Id, ["positions"] = OriginOf(player, row.Id) };
            player[Pages].Add(page);
            // The section names no call for added records, so the new page is announced here.
            player.Tell(NetCall.ON_ADD_STAR_ATLAS, JsonValue.Array(page));
        }
    }

    /// <summary>The star points that lie in the pages now.</summary>
    public static long PointsIn(Player player) => player[PointsSpent].GetLong();

    /// <summary>
    /// Origin stars are left out, since they come with the page and are not lit by the player.
    /// </summary>
    [Counts(46)]
    private static long StarsLit(Player player) => Lit(player).Count(star => star.Type != AtlasGrowth.Origin);

    [Hears]
    private static void Open(Player player, LoggingIn _) => OpenPages(player);

    [Hears]
    private static void Open(Player player, LevelGained _) => OpenPages(player);

    /// <summary>
    /// Roster raises this once for each hero it sums up, so every hero gets the whole sum, not just
    /// the hero whose entry it is. An entry whose level has no row adds nothing.
    /// </summary>
    [Hears]
    private static void Strengthen(Player player, ReckoningHero reckoning)
    {
        foreach (var entry in player[Entries])
            reckoning.Attributes.Add(
                Atlas(player).Heroes.GetValueOrDefault((entry.GetInt("heroId"), entry.GetInt("level")))?.AddBattleProp ?? []);
        reckoning.Attributes.Add(Lit(player).SelectMany(star => star.AddAttribute));
    }

    /// <summary>
    /// Only the lit stars add to the lord here, through an attribute list of their own; the hero
    /// entries do not.
    /// </summary>
    [Hears]
    private static void Strengthen(Player player, ReckoningLord reckoning) =>
        reckoning.Attributes.Add(Lit(player).SelectMany(star => star.AddMainHeroAttribute));

    private static AtlasGrowth Atlas(Player player) => player.Tables.Lookup<AtlasGrowth>();

    private static List<int> LitOn(JsonValue page) => [.. page["positions"].Select(star => star.GetInt())];

    private static IEnumerable<StarPositionEntity> Lit(Player player) =>
        from page in player[Pages]
        from star in page["positions"]
        let row = Atlas(player).GetStarPositionEntity(page.GetInt("starAtlasId"), star.GetInt())
        where row != null
        select row;

    /// <summary>
    /// The page id must exist in the star table, because it is looked up by index.
    /// </summary>
    private static JsonValue OriginOf(Player player, int pageId) => JsonValue.Array(
        Atlas(player).Stars[pageId].Values.Where(star => star.Type == AtlasGrowth.Origin).Select(star => (JsonValue)star.StarPositionId));

    private static void Reckon(Player player)
    {
        Roster.ReckonAll(player);
        Lord.Reckon(player);
    }
}
