/*
 * Holds the player's pieces by uuid and answers questions about them. InitEquipInfos and the push
 * handlers feed mEquipInfosDic, and the queries scan it and return new lists. A record for a known
 * piece is written into the existing EquipInfo, so a screen that holds the object sees the change.
 * Clear empties the pieces and also drops the cached tables, which are built again on demand.
 */
namespace Sixways.Game.Items;

/// <summary>The equipment tables and the player's pieces.</summary>
public sealed partial class EquipManager : FeatureManager<EquipManager>
{
    /// <summary>
    /// The key is the "id" of the server's record, which is the uuid of one piece and not the
    /// equipment id that several pieces can share.
    /// </summary>
    private readonly OrderedDictionary<string, EquipInfo> mEquipInfosDic = [];

    public override void Init()
    {
        // Clear sets costs to null, so it has to run before the new one is assigned.
        Clear();
        costs = new(Tables.Source);
    }

    public override void Clear()
    {
        mEquipInfosDic.Clear();
        (costs, potentials) = (null, null);
    }

    /// <summary>
    /// Adds to what is there without clearing it; null or anything but an array changes nothing.
    /// </summary>
    [Reads("equipInfo")]
    public void InitEquipInfos(JsonValue? records)
    {
        if (records?.IsArray() != true)
            return;
        foreach (var record in records)
            AddEquipInfo(record);
    }

    [Push(NetCall.ON_ADD_NEW_EQUIP, Member = "data")]
    public void AddEquipInfo(JsonValue record)
    {
        if (record.IsNull())
            return;
        var uuid = record.GetString("id");
        if (mEquipInfosDic.TryGetValue(uuid, out var known))
        {
            // The known object is updated rather than replaced, so references to it stay valid.
            WQDebug.LogWarning($"The piece {uuid} has come twice.");
            known.SetValue(record);
        }
        else
        {
            mEquipInfosDic.Add(uuid, new(record));
        }
    }

    [Push(NetCall.ON_UPDATE_EQUIP)]
    public void UpdateEquipInfo(JsonValue push)
    {
        // A record with an unknown uuid is skipped with a warning. The message goes out once,
        // after the loop, so listeners see the whole batch applied.
        foreach (var record in push["data"])
            GetEquipInfoOfUUid(record.GetString("id"))?.SetValue(record);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_EQUIP_UPDATE);
    }

    [Push(NetCall.ON_COST_EQUIP, Member = "data")]
    public void ReduceEquipInfo(JsonValue uuids)
    {
        // An unknown uuid is ignored. Objects already handed out live on, but lookups no longer
        // find them.
        foreach (var uuid in uuids)
            mEquipInfosDic.Remove(uuid.GetString());
    }

    /// <summary>
    /// A miss logs a warning, so code that expects misses, such as AddEquipInfo, asks the
    /// dictionary directly.
    /// </summary>
    public EquipInfo? GetEquipInfoOfUUid(string uuid) => Found(mEquipInfosDic.GetValueOrDefault(uuid), "piece", uuid);

    public List<EquipInfo> GetAllEquipInfo() => [.. mEquipInfosDic.Values];

    public List<EquipInfo> GetUndressEquipInfoList() => GetEquipInfoListByHeroId(0);

    public List<EquipInfo> GetEquipInfoListByHeroId(int heroId) => Pieces(piece => piece.userId == heroId);

    /// <summary>What a hero could put into a slot, the pieces that other heroes wear included.</summary>
    public List<EquipInfo> GetEquipInfoListOfPartType(int partType, int heroId)
    {
        // Without a row for the hero the fitting test is dropped and each piece of the slot
        // qualifies, whereas GetEquipInfoListOfPartTypeByUnEquip then returns an empty list.
        var hero = ShownRows.Hero(heroId);
        return Pieces(piece =>
            piece.config.Type == partType && piece.userId != heroId && (hero == null || GearGrowth.Fits(piece.config, hero)));
    }

    public List<EquipInfo> GetEquipInfoListOfPartTypeByUnEquip(int partType, int heroId) => ShownRows.Hero(heroId) is { } hero
        ? Pieces(piece => piece.userId == 0 && piece.config.Type == partType && GearGrowth.Fits(piece.config, hero))
        : [];

    /// <summary>The best unworn piece that the hero may wear in this slot.</summary>
    public EquipInfo? GetBestEquipByPartType(int heroId, int type) =>
        GetEquipInfoListOfPartTypeByUnEquip(type, heroId).MaxBy(piece => (piece.GetQuality(), piece.swordVal));

    /// <summary>
    /// A piece at star 0 is listed only if it has a next star to reach; one with stars stays listed
    /// even at its last.
    /// </summary>
    public List<EquipInfo> GetUpStarEquipInfoList() => Pieces(piece => piece.starLv != 0 || piece.GetNextUpStarExp() > 0);

    public List<EquipInfo> GetDevourEquipInfoList() => Pieces(piece => piece.config.Quality >= GlobalConfig.Instance.equipDevourQuality);

    /// <summary>
    /// Several pieces can match, in which case the earliest added wins. Hero 0 searches the unworn
    /// ones.
    /// </summary>
    public string GetEquipUuidOfEquipId(int equipId, int heroId) =>
        mEquipInfosDic.Values.FirstOrDefault(piece => piece.id == equipId && piece.userId == heroId)?.uuid ?? "";

    /// <summary>How many pieces of this one's suit the hero wears; 0 unless the hero wears this one.</summary>
    public int GetSuitCounts(int heroId, string uuid) =>
        heroId > 0 && mEquipInfosDic.GetValueOrDefault(uuid) is { } worn && worn.userId == heroId
            ? mEquipInfosDic.Values.Count(piece => piece.userId == heroId && piece.config.SuitId == worn.config.SuitId)
            : 0;

    /// <summary>
    /// Only reports the miss and passes the null on, so callers still have to handle it.
    /// </summary>
    private static T? Found<T, TKey>(T? found, string what, TKey key) where T : class
    {
        if (found == null)
            WQDebug.LogWarning($"There is no {what} {key}.");
        return found;
    }

    /// <summary>
    /// The result is a copy, so a caller may add or remove pieces while looping over it.
    /// </summary>
    private List<EquipInfo> Pieces(Func<EquipInfo, bool> isWanted) => [.. mEquipInfosDic.Values.Where(isWanted)];
}
