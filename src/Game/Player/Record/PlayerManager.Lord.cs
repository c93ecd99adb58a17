namespace Sixways.Game.Player;

public sealed partial class PlayerManager
{
    public const int Boy = 1, Girl = 2;

    private readonly Dictionary<int, int> playerMainTalentInfoDic = [];
    private readonly OrderedDictionary<int, OrderedDictionary<int, PlayerMainTalentLevelEntity>> playerTalentLevelDic = [];
    private readonly OrderedDictionary<int, OrderedDictionary<int, int>> playerTalenPosDict = [];
    private OrderedDictionary<int, PlayerMainHeroEntity> mainHeroDic = [];
    private PlayerMainHeroInfo? playerMainHeroInfo;

    public void LoadMainHero(JsonValue json)
    {
        if (!json.IsNull())
            playerMainHeroInfo = new PlayerMainHeroInfo(json);
    }

    /// <summary>Talents that the list leaves out keep their level.</summary>
    public void LoadMainHeroTalent(IEnumerable<JsonValue> list)
    {
        foreach (var talent in list)
            UpdateMainHeroTalent(talent);
    }

    [Push(NetCall.ON_TALENT_UPDATE, Member = NetStatus.DATA)]
    public void UpdateMainHeroTalent(JsonValue talent) => playerMainTalentInfoDic[talent.GetInt("id")] = talent.GetInt("level");

    /// <summary>Before the login data have come, a lord of zeros without a row.</summary>
    public PlayerMainHeroInfo GetPlayerMainHeroInfo() => playerMainHeroInfo ?? new PlayerMainHeroInfo(new JsonValue());

    public IReadOnlyDictionary<int, PlayerMainHeroEntity> GetMainHeroConfig() => mainHeroDic;

    public PlayerMainHeroEntity? GetMainHeroConfigByID(int id) => mainHeroDic.GetValueOrDefault(id);

    public PlayerMainHeroEntity? GetCurMainHeroConfig() => playerMainHeroInfo?.config;

    /// <summary>The other twin: the one who stays at home and keeps the inn.</summary>
    public PlayerMainHeroEntity? GetTwinConfig() => mainHeroDic.Values.FirstOrDefault(lord => lord.Id != (int)GetMainHeroType());

    public SuzerainType GetMainHeroType() => GetPlayerMainHeroInfo().id;

    public int GetMainHeroSexType() => GetMainHeroType() == SuzerainType.GirlSuzerain ? Girl : Boy;

    public int GetMainHeroLevel() => GetPlayerMainHeroInfo().level;

    /// <param name="level">0 is the lord's present level.</param>
    public MainHeroLevelEntity? GetMainHeroLevelEntityByLevel(int level = 0) =>
        levels?.Lord.GetValueOrDefault(level == 0 ? GetMainHeroLevel() : level);

    /// <summary>The lord's class of knighthood and the rank within it.</summary>
    /// <param name="level">0 is the lord's present level.</param>
    public string GetMainHeroTitle(int level = 0)
    {
        if (playerMainHeroInfo is null || GetMainHeroLevelEntityByLevel(level) is not { } current)
            return "";
        var below = levels!.Lord.Values.Where(row => row.Knight == current.Knight).TakeWhile(row => row.Level != current.Level).Count();
        return LanguageTool.GetText($"main_hero_knight_{current.Knight}", below + 1);
    }

    /// <summary>The lord's figure: for a window on the layer "UI", else for a scene and unscaled.</summary>
    public SceneObject? GetMainModel(SceneObject? parent, float scale, string layerName = "UI")
    {
        if (GetCurMainHeroConfig() is not { } lord)
            return null;
        if (layerName == "UI" && parent is not null)
            return ViewManager.Instance.CreateUIModel(lord.ModelId, parent, scale, layerName, "HeroView");
        var model = ViewManager.Instance.CreateModel(lord.ModelId);
        if (model is not null && parent is not null)
        {
            model.SetParent(parent);
            model.Transform.LocalPosition = Vector3.Zero;
        }
        return model;
    }

    /// <summary>The rows of each talent, by level.</summary>
    public IReadOnlyDictionary<int, OrderedDictionary<int, PlayerMainTalentLevelEntity>> GetPlayerTalentLevelDic() => playerTalentLevelDic;

    /// <summary>The talents of each row of the tree, by column.</summary>
    public IReadOnlyDictionary<int, OrderedDictionary<int, int>> GetPlayerTalenPosDict() => playerTalenPosDict;

    /// <summary>The level of each talent that the lord has learnt.</summary>
    public IReadOnlyDictionary<int, int> GetPlayerTalentInfo() => playerMainTalentInfoDic;

    public PlayerMainTalentLevelEntity? GetPlayerTalentConfig(int id, int level) =>
        playerTalentLevelDic.GetValueOrDefault(id)?.GetValueOrDefault(level);

    public int GetPlayerTalentCountById(int id) => playerTalentLevelDic.GetValueOrDefault(id)?.Count ?? 0;

    public int GetPlayerTalentLevelById(int id) => playerMainTalentInfoDic.GetValueOrDefault(id);

    public PlayerMainTalentLevelEntity? GetCurTalentConfigById(int id) => GetPlayerTalentConfig(id, GetPlayerTalentLevelById(id));

    /// <summary>
    /// Learning a talent asks for a player level and a talent before it; raising one asks only for its price, once talents are open.
    /// </summary>
    public bool CanUpgradeMainHeroTalent(int id)
    {
        var level = GetPlayerTalentLevelById(id);
        return GotoFucManager.Instance.IsLevelFull(WndType.MainSkill) && (level > 0 || MayLearn(id))
            && CanUpgradeMainHeroTalent(id, level + 1);
    }

    public bool CanUpgradeMainHeroTalent(int id, int nextLevel) => GetPlayerTalentConfig(id, nextLevel) is { } row && CanPay(row.CostInfo);

    [Lights(WndType.Suzerain, SceneEvent.ON_KNAPSACK_CHANGE, KnapsackManager.CoinsChanged)]
    public bool MainHeroHaveRed() => playerTalenPosDict.Values.SelectMany(row => row.Values).Any(CanUpgradeMainHeroTalent);

    private bool MayLearn(int id) =>
        GetPlayerTalentConfig(id, 1) is { } first
        && Me.Level >= first.PlayerLevel
        && first.PreTalentInfo.Take(1).All(before => GetPlayerTalentLevelById(before.Id) >= before.Level);

    private void IndexTalents(IReadOnlyList<PlayerMainTalentLevelEntity> rows)
    {
        playerTalentLevelDic.Clear();
        playerTalenPosDict.Clear();
        foreach (var (id, ofTalent) in rows.Grouped(row => row.Id))
            playerTalentLevelDic[id] = ofTalent.LastWins(row => row.Level);
        foreach (var (line, inLine) in rows.Grouped(row => row.Rows))
            playerTalenPosDict[line] = new(inLine.DistinctBy(row => row.Cols).Select(row => KeyValuePair.Create(row.Cols, row.Id)));
    }
}
