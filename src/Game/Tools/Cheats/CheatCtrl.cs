/*
 * Opens the cheat panel and holds the helpers that its buttons share, along with the gifts of
 * items and experience. A button's handler reads its fields with Read, then calls OnNet or Run;
 * OnNet filters empty gifts and passes the rest to Run, which builds and sends the console
 * command. TellDone shows a tip when the reply arrives. State that belongs to the battle stays in
 * BattleManager, and the panel only displays it.
 */
namespace Sixways.Game.Tools;

/// <summary>The developers' cupboard: gives things, and jumps to where a feature can be tried.</summary>
public sealed partial class CheatCtrl : UIComponent
{
    private const string GUI_PATH = "CheatPanel";
    private const int SmallGift = 10000, BigGift = 100000, HeldAfterTopUp = 100;

    private Field idInput = null!, numInput = null!, mainHeroExpInput = null!, dropInput = null!, maxSQInput = null!;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public static CheatCtrl Create() => Create<CheatCtrl>(GUI_PATH);

    /// <summary>Runs one of the server's modules for developers. A gift of nothing, or of none, is not asked for.</summary>
    public static void OnNet(string module, int type = 0, int num = 0)
    {
        // Modules other than these two go out without type and num, whatever was passed.
        // societyBag carries both even at 0, while addBag with a 0 in either is dropped without a
        // tip.
        if (module is not ("addBag" or "societyBag"))
            Run(module);
        else if (module != "addBag" || (type != 0 && num != 0))
            Run(module, ("type", type), ("num", num));
    }

    protected override void OnStarted()
    {
        // Shows the values in force, so that an untouched field confirms the present level instead
        // of clearing it.
        heroExperimentInput.Value = $"{Battle.experimentLv}";
        endlessLvInput.Value = $"{Battle.endlessLv}";
        DrawState();
    }

    protected override void DrawState() => angerTip.Active = Battle.pveUseAnger;

    private static void Run(string module, params ReadOnlySpan<(string Name, int Value)> fields)
    {
        var command = new SocketIOCommand(NetProtocol.CONSOLE_OPERATION, TellDone) { ["module"] = JsonValue.Text(module) };
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }

    /// <summary>
    /// Shared callback of the console commands; it shows the same tip whatever the reply holds.
    /// </summary>
    private static void TellDone(JsonValue reply) => WeakTipCtrl.CreateTip("cheat_done");

    /// <summary>What stands in the field; anything but a whole number is refused with the field's own hint.</summary>
    private static bool Read(Field field, out int number)
    {
        // A failed parse leaves number at 0, so callers may use it only when the result is true.
        if (int.TryParse(field.Value, out number))
            return true;
        WeakTipCtrl.CreateTip("cheat_needs_number", field.Text);
        return false;
    }

    private void OnAddCoin() => OnNet("addBag", KnapsackType.Coin, BigGift);

    private void OnAddDiamond() => OnNet("addBag", KnapsackType.Diamond, SmallGift);

    private void OnAddExp()
    {
        // The next level may open screens that call the lord by name.
        if (PlayerInfo.Instance.Name == "")
            ChangeNamePanelCtrl.Create();
        // Sent at once, without waiting for the name panel to be closed.
        OnNet("addBag", KnapsackType.PlayerExp, SmallGift);
    }

    private void OnSuperGift() => OnNet("addBag", KnapsackType.BuildersBag, 1);

    private void OnOneGetHeraldyBtn() => TopUp(Tables.Load<GameConfigHeraldry>().Root.Select(rune => rune.HeraldryId));

    private void OnOneGetEmblemBtn() => TopUp(Tables.Load<GameConfigEmblem>().Root.Select(emblem => emblem.Id));

    private static void TopUp(IEnumerable<int> items)
    {
        // Asks for the difference to 100: with 30 held it requests 70, with 100 or more it comes
        // to 0, which OnNet drops. Math.Max keeps a larger stock from turning into a negative
        // gift.
        foreach (var item in items)
            OnNet("addBag", item, Math.Max(0, HeldAfterTopUp - Bag.GetItemNum(item)));
    }

    private void OnAddItem()
    {
        // The second field is read only if the first holds a number, so two bad fields bring one
        // tip, not two.
        if (Read(idInput, out var item) && Read(numInput, out var count))
            OnNet("addBag", item, count);
    }

    private void OnMaxSQ()
    {
        if (Read(maxSQInput, out var artifact))
            Run("artifact", ("artifactId", artifact));
    }

    private void OnAddMainHeroExp()
    {
        if (Read(mainHeroExpInput, out var experience))
            Run("addMainHeroExp", ("num", experience));
    }

    private void OnDrop()
    {
        if (Read(dropInput, out var drop))
            Run("dropTest", ("type", drop));
    }
}
