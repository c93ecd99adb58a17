namespace Sixways.Game.Lord;

/// <summary>A row of the lord's talent tree: the emblem that pays for it, and its talents, each joined to the one before.</summary>
public sealed class MainHeroSkillRowsItem : Component
{
    private const float UnlearntAlpha = .1f;

    private Sprite sortIcon = null!;
    private Label sortName = null!;
    private MainHeroSkillItem[] mainHeroSkillItemList = [];
    private Sprite[] tapIcons = [];

    /// <summary>Fills a list with the whole tree.</summary>
    /// <param name="callback">Gets the id of a talent that is clicked.</param>
    public static void ShowTree(UIEndlessList list, Action<int> callback, int selected = 0)
    {
        var tree = PlayerManager.Instance.GetPlayerTalenPosDict();
        var numbers = Enumerable.Range(1, tree.Count).Where(tree.ContainsKey).ToList();
        list.Show(numbers, (MainHeroSkillRowsItem row, int sort) => row.SetInfo(sort, tree[sort], callback, selected));
    }

    /// <param name="dict">The talents by column, from 1.</param>
    public void SetInfo(int sort, IReadOnlyDictionary<int, int> dict, Action<int> callback, int selected)
    {
        var emblem = PlayerManager.Instance.GetEmblemListByType(sort).LastOrDefault();
        sortIcon.SpriteName = emblem == null ? "" : GameUtil.GetItemIconOfId(emblem.Id);
        sortName.Text = LanguageTool.GetText($"main_hero_emblem_page_{sort - 1}");
        foreach (var (place, item) in mainHeroSkillItemList.Index())
        {
            var isThere = item.Object.Active = dict.TryGetValue(place + 1, out var id);
            if (isThere)
                item.Init(id, callback, id == selected);
            if (place > 0)
                tapIcons[place - 1].Alpha = !isThere ? 0 : new LordTalent(id).Level > 0 ? 1 : UnlearntAlpha;
        }
    }
}
