/*
 * Fills the player's record from the server's JSON, driven by the `Fields` table, which pairs a
 * key with its reader and with flags for when it applies. `NetLoadInfo` takes the whole login
 * document: it clears the record, reads the fields, then passes the document to the features
 * through `PlayerData`. `PlayerInfoAdd` does the same for a partial update, but reads only keys
 * that are present and fires their messages. Both end by refreshing the red dots, once record and
 * features are up to date.
 */
namespace Sixways.Game.Player;

public sealed partial class PlayerInfo
{
    /// <summary>
    /// Read from top to bottom, and in an update each message goes out before the next field is
    /// read. With both `icon` and `iconFrame` present, ON_PLAYER_HEAD_CHANGE fires twice, the first
    /// time while `HeadFrame` still has its old value.
    /// </summary>
    private static readonly Field[] Fields =
    [
        new("gpId", (me, value) => me.GpId = value.GetString()) { AtLoginOnly = true },
        new("inviteCode", (me, value) => me.inviteCode = value.GetString()) { AtLoginOnly = true },
        new("serverPublishTime", (me, value) => me.serverPublishTime = value.GetLong()) { AtLoginOnly = true },
        new("createdAt", (me, value) => me.CreatedTime = value.GetLong()) { AtLoginOnly = true },
        new("areaId", (me, value) => me.AreaId = value.GetInt()) { AtLoginOnly = true },
        new("exp", (me, value) => me.ReadExp(value)) { AtLoginOnly = true },
        new("autoRecoverProp", (me, value) => me.ReadRecovery(value[$"{KnapsackType.Power}"])) { AtLoginOnly = true },
        new("physicPowerTimeInfo", (me, value) => me.ReadStaminaTimes(value)) { Stays = true },
        new("battleSword", (me, value) => me.ReadCombatPower(value)) { NeverNull = true },
        new("currentTeamRoomId", (me, value) => me.currRoomId = value.GetString()),
        new("endlessCardRedPoint", (me, value) => me.firstGetBuffCard = value.GetInt()),
        new("trialStoryUsedHero", (me, value) => Refill(me.trialStoryUsedHeroList, value)) { Stays = true },
        new("physicPowerRecord", (me, value) => Refill(me.physicPowerTimeRecord, value)) { Stays = true },
        new("iconFrameTime", (me, value) => me.iconFrameTime = value.IsNull() ? null : value) { Stays = true },
        new("unlockIconFrames", (me, value) => Refill(me.unlockIconFrameList, value)) { Stays = true },
        new("societyDonationCount", (me, value) => me.SocietyDonationCount = value.GetInt()),
        new("name", (me, value) => me.Name = value.GetText()) { NeverNull = true, Tells = SceneEvent.ON_PLAYER_NAME_CHANGE },
        new("icon", (me, value) => me.Icon = value.GetInt()) { NeverNull = true, Tells = SceneEvent.ON_PLAYER_HEAD_CHANGE },
        new("iconFrame", (me, value) => me.HeadFrame = value.GetInt()) { Tells = SceneEvent.ON_PLAYER_HEAD_CHANGE },
        new("boughtIapInfo", (me, value) => me.ReadProducts(value)) { NeverNull = true, Tells = SceneEvent.BOUGHT_ITEM },
        new("onlineRevRecord", (me, value) => Refill(me.onlineRevRecord, value)) { NeverNull = true, Stays = true },
        new("onlineTime", (me, value) => me.onlineTime = value.GetLong()) { NeverNull = true },
        new("nextChatSpeakTime", (me, value) => me.nextChatSpeakTime = value.GetLong()) { NeverNull = true },
        new("mallStoreInfo", (me, value) => me.ReadMall(value)) { NeverNull = true },
        new("vipScore", (me, value) => me.VipScore = value.GetInt()) { NeverNull = true },
        new("moneyTotal", (me, value) => me.MoneyTotal = value.GetLong()) { NeverNull = true },
        new("nextResetTime", (me, value) => me.nextResetTime = value.GetLong()) { NeverNull = true, Stays = true },
        new("dailyBuyPpCount", (me, value) => me.dailyBuyPpCount = value.GetInt()) { NeverNull = true },
        new("dailyVipScore", (me, value) => me.dailyVipScore = value.GetInt()),
        new("continueLoginCount", (me, value) => me.continueLoginCount = value.GetInt()),
        new("achieveWeekEndTime", (me, value) => me.achieveWeekEndTime = value.GetLong()),
        new("buyCoinCount", (me, value) => me.buyCoinCount = value.GetInt()),
    ];

    /// <summary>
    /// The `GpId` of the last login, kept apart because `Clear` blanks `GpId` before the two can be
    /// compared.
    /// </summary>
    private string loadedFor = "";

    /// <summary>Fills the record from the login data, and hands every feature its section.</summary>
    public void NetLoadInfo(JsonValue userJson)
    {
        Clear();
        var isAnother = userJson["gpId"].GetString() != loadedFor;
        if (isAnother)
        {
            // `ReadRecovery` keeps the old time when the server sends none, so another player
            // would inherit it without this reset.
            nextRecoverPpTime = preBattleSword = 0;
            Manager.ForgetPlayer();
            OtherSDKMgr.Instance.ForgetPlayer();
        }
        // For the same player, a missing `unlockIconFrames` keeps the list, while a missing
        // `buyCoinCount` is still read, as an absent value. For another player every field is
        // read, so that the `Stays` ones don't carry over.
        foreach (var field in Fields.Where(field => isAnother || !field.Stays || field.IsIn(userJson)))
            Read(field, userJson);
        loadedFor = GpId;
        // Comes after the fields, so the features' readers find the new `GpId`, `Name` and `Level`
        // in the record.
        PlayerData.HandOutLogin(userJson);
        RedDots.Instance.TouchAll();
        CalculateRetained();
    }

    /// <summary>Applies an update, which holds only what has changed.</summary>
    [Push(NetCall.ON_PLAYER_ADD)]
    public void PlayerInfoAdd(JsonValue json)
    {
        var data = json[NetStatus.DATA];
        foreach (var field in Fields.Where(field => !field.AtLoginOnly && field.IsIn(data)))
        {
            Read(field, data);
            // Fires even when the reader threw, since `Read` logs the failure and returns.
            WQMsgDispatcher.FireMsg(field.Tells);
        }
        PlayerData.HandOut(data);
        RedDots.Instance.TouchAll();
    }

    private static void Refill(List<int> list, JsonValue numbers)
    {
        // Refills the same list object, so whoever holds it sees the new numbers. The server's
        // list replaces the old one and is not added to it.
        list.Clear();
        list.AddRange(numbers.Select(number => number.GetInt()));
    }

    /// <summary>Reports a return on the second and on the seventh day, once for each role on this device.</summary>
    private void CalculateRetained()
    {
        var session = SessionManager.GetInstance();
        // Days are matched exactly and only at login: a player who comes back on day 3 without a
        // login on day 2 is not reported for `D2`.
        if (DayOfPlay == 2 && session.GetD2Dot(GpId) == 0)
        {
            StatManager.GetInstance().OnStat(StatType.D2);
            session.SetD2Dot(GpId, 1);
        }
        if (DayOfPlay == 7 && session.GetD7Dot(GpId) == 0)
        {
            StatManager.GetInstance().OnStat(StatType.D7);
            session.SetD7Dot(GpId, 1);
        }
    }

    /// <summary>
    /// A reader that throws is logged under its key, and the remaining fields are still read.
    /// </summary>
    private void Read(Field field, JsonValue data) => PlayerData.Guarded(field.Key, value => field.Read(this, value), data[field.Key]);

    private void ReadExp(JsonValue exp)
    {
        Exp = exp.GetLong();
        // `GetPlayerLevel` is given no argument, so `Exp` is set before it, as in `UpdateExp`. No
        // level popup comes from here.
        Level = Manager.GetPlayerLevel();
    }

    private void ReadCombatPower(JsonValue power)
    {
        (preBattleSword, battleSword) = (battleSword, power.GetInt());
        // Fired from the reader and not through `Tells`, so a login sends it too. After a login
        // `preBattleSword` is 0, because `Clear` has zeroed `battleSword`; a later update from
        // 1200 to 1500 leaves 1200 there.
        WQMsgDispatcher.FireMsg(SceneEvent.ON_PLAYER_SWORD_CHANGE, battleSword);
    }

    private void ReadRecovery(JsonValue next)
    {
        if (!next.IsNull())
            nextRecoverPpTime = next.GetLong();
    }

    private void ReadStaminaTimes(JsonValue times)
    {
        PhyPowerTimeInfo.Clear();
        foreach (var time in times)
            PhyPowerTimeInfo.Add(new(time.GetInt("id"), time.GetInt("begin"), time.GetInt("end")));
    }

    private void ReadProducts(JsonValue products)
    {
        boughtIapInfo.Clear();
        boughtIapInfo.AddRange(products.Select(product => product.GetString()));
    }

    private void ReadMall(JsonValue goods)
    {
        // Goods missing from the new list count as 0 bought from here on, so the key has to bring
        // the full list.
        mallStoreInfo.Clear();
        foreach (var good in goods)
            UpdateStoreBuyedNum(good.GetInt("goodId"), good.GetInt("boughtCount"));
    }

    /// <summary>A key of the record itself.</summary>
    private sealed record Field(string Key, Action<PlayerInfo, JsonValue> Read)
    {
        /// <summary>
        /// An update skips such a field even if it carries the key; experience, for one, then
        /// changes through `UpdateExp`.
        /// </summary>
        public bool AtLoginOnly { get; init; }

        /// <summary>A null value counts as an absent key.</summary>
        public bool NeverNull { get; init; }

        /// <summary>Keeps its value when the same player's login data lack the key.</summary>
        public bool Stays { get; init; }

        /// <summary>The message that an update fires.</summary>
        public string? Tells { get; init; }

        /// <summary>
        /// With `iconFrameTime` set to null the key counts as present, and the record is set to
        /// null; with `name` set to null an update leaves the name alone.
        /// </summary>
        public bool IsIn(JsonValue data) => NeverNull ? !data[Key].IsNull() : data.HasKey(Key);
    }
}
