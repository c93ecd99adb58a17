/*
 * Officers have two pages, the log and the members; everybody else sees only the log. Clicks on
 * wares fill allotted and a click on a member sets receiver, and each leads back to Draw, which
 * first drops choices that no longer hold and then shows the rest. Allot sends both to the server,
 * and its reply empties the choices and loads the warehouse anew. Wares, damages and log lines
 * belong to their managers; only the choices live here.
 */
namespace Sixways.Game.Guild;

/// <summary>
/// What the bosses and wars have left. Everybody sees who got what; officers choose things and a member, and hand them over.
/// </summary>
public sealed class SocietyStoryWarehouseCtrl : Component
{
    private const int LogPage = 0, MemberPage = 1, LeastSlots = 16;

    /// <summary>
    /// Chosen count by ware id. A count of 0 is never left in it, so an empty dictionary means that
    /// nothing is chosen.
    /// </summary>
    private readonly Dictionary<int, int> allotted = [];

    private UIEndlessList rewardGrid = null!, logTable = null!, menberGrid = null!;
    private Window pageWindow = null!;
    private SubTabs pages = null!;
    private Widget logObj = null!;
    private SceneObject menberObj = null!;
    private Button allotBtn = null!, clearRankBtn = null!;
    /// <summary>
    /// The gpId of the chosen member, or "" for none.
    /// </summary>
    private string receiver = "";

    private static SocietyManager Guild => SocietyManager.Instance;

    private static GuildStoryManager Story => GuildStoryManager.Instance;

    private static WarehouseManager House => WarehouseManager.Instance;

    private static GuildLogManager Log => GuildLogManager.Instance;

    private int LogHeight => (int)(logTable.Count * logTable.Cell.Y);

    /// <summary>
    /// Both parts matter: it decides whether a click on a ware chooses it or shows its description.
    /// </summary>
    private bool IsAllotting => Guild.IsOfficer && pages.Index == MemberPage;

    /// <summary>Whoever comes in reads first who got what.</summary>
    internal void OpenLog() => pages.Index = LogPage;

    internal void Draw()
    {
        pages.Object.Active = Guild.IsOfficer;
        (logObj.Object.Active, menberObj.Active) = (!IsAllotting, IsAllotting);
        List<KnapsackItem> wares =
            [.. House.Wares.Order(Comparer<KnapsackItem>.Create(KnapsackManager.Instance.KnapsackContainsSort))];
        // This has to come before the icons and buttons are drawn, since they read allotted and
        // receiver.
        Forget(wares);
        rewardGrid.ShowSlots(wares, LeastSlots, (KnapsackItemCtr icon, KnapsackItem? ware) =>
        {
            icon.Clear();
            if (ware == null)
                return;
            var chosen = IsAllotting ? allotted.GetValueOrDefault(ware.id) : 0;
            icon.Init(ware, callback: _ => OnItemClick(ware));
            icon.SetClickStatus(click: IsAllotting, press: IsAllotting);
            icon.SetClickShowDes(!IsAllotting);
            icon.Selected = chosen > 0;
            // With 3 chosen of 10 free ones the icon reads 3/10.
            if (chosen > 0)
                icon.SetNumLab($"{chosen}/{House.FreeOf(ware)}");
        });
        logTable.Show(Log.Allotments, (SocietyStoryWarehouseLogItem row, SocietyLogInfo line) => row.Init(line));
        // The log's fixed height is swapped for that of all its lines: a page of 600 with a table
        // of 400 and lines of 900 ends at 1100. An empty log or the member page keeps the plain
        // height.
        pageWindow.EndAt(logObj, IsAllotting || logTable.Count == 0 ? logObj.Height : logObj.Height - logTable.Height + LogHeight);
        menberGrid.Show(Story.Damages, (SocietyStoryWarehouseMenberItem row, SocietyStoryWarehouseRankConfig member) =>
            row.Init(member, member.gpId == receiver));
        allotBtn.Grey = receiver == "" || allotted.Count == 0;
        clearRankBtn.Grey = !Story.HasDamages;
    }

    internal void OnMenberBack(SocietyStoryWarehouseRankConfig member)
    {
        receiver = member.gpId;
        Draw();
    }

    /// <summary>A choice holds as long as the thing and the member are there.</summary>
    private void Forget(IReadOnlyList<KnapsackItem> wares)
    {
        // A choice of 5 is dropped once only 4 are free, not cut down to 4. ToList gathers the ids
        // first, so nothing is removed while the keys are being walked.
        foreach (var item in allotted.Keys.Where(item =>
            !wares.Any(ware => ware.id == item && House.FreeOf(ware) >= allotted[item])).ToList())
            allotted.Remove(item);
        if (!Story.Damages.Any(member => member.gpId == receiver))
            receiver = "";
    }

    private void OnItemClick(KnapsackItem ware)
    {
        // FreeOf can be 0 for a ware that is still listed, and then there is nothing to choose
        // from.
        if (House.FreeOf(ware) > 0)
            SocietyStoryWarehouseAllotCtrl.Create(ware, House.FreeOf(ware), allotted.GetValueOrDefault(ware.id), Choose);
        else
            WeakTipCtrl.Refuse(Refused.RolledFor);

        void Choose(int count)
        {
            allotted[ware.id] = count;
            // Going back to 0 takes the entry out, which keeps the tests on Count true.
            if (count == 0)
                allotted.Remove(ware.id);
            Draw();
        }
    }

    private void OnPage(int page) => Draw();

    private void OnRank() => SocietyStoryWarehouseRankCtrl.Create();

    private void OnClearRank() => Story.ClearDamages(clearRankBtn);

    private void OnAllotToMenber()
    {
        if (receiver == "")
            WeakTipCtrl.CreateTip("choose_one_to_allot");
        else if (allotted.Count == 0)
            WeakTipCtrl.CreateTip("knapsack_choose_no_id");
        else
            allotBtn.SendOnce(Allot);
    }

    private void Allot() => new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_ALLOT_TO_MENBER, _ =>
    {
        // The choices are emptied only on the reply, as they have been handed out by then; the
        // reload fetches what is left.
        allotted.Clear();
        House.Load();
    })
    {
        ["targetId"] = receiver,
        ["rewardInfo"] = JsonValue.Array(allotted.Select(ware => new JsonValue { ["type"] = ware.Key, ["num"] = ware.Value })),
    }.Send();
}
