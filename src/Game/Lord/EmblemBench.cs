namespace Sixways.Game.Lord;

/// <summary>The lower half of the emblem dialog, where so many of the chosen emblem are made into another.</summary>
public abstract class EmblemBench : Component
{
    protected KnapsackItemCtr source = null!, result = null!;
    protected Label desc = null!;
    protected Stepper count = null!;
    protected PriceButton makeBtn = null!;

    private Button maxBtn = null!;
    private Particles madeEff = null!;

    /// <summary>The chosen emblem; null when there is none, or too few of it are left.</summary>
    public EmblemEntity? currConfig { get; private set; }

    protected static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>The emblem that would be made; 0 while that is not known.</summary>
    protected abstract int Target { get; }

    /// <summary>How many the bag allows to be made of an emblem.</summary>
    public abstract int MostOf(EmblemEntity emblem);

    /// <summary>Draws an emblem's icon in the choice above the bench.</summary>
    public abstract void ShowStock(KnapsackItemCtr icon, EmblemEntity emblem);

    /// <summary>The key of the text that says why nothing can be made of an emblem.</summary>
    public virtual string WhyNot(EmblemEntity emblem) => "main_hero_item_not_enough";

    public virtual void SetInfo(EmblemEntity? config)
    {
        (currConfig, count.Value) = (config, 1);
        Draw();
    }

    /// <summary>Counts anew what the bag allows.</summary>
    public void Draw()
    {
        if (currConfig != null && MostOf(currConfig) < 1)
            currConfig = null;
        var isReady = currConfig != null && Target != 0;
        count.Most = isReady ? MostOf(currConfig!) : 1;
        (makeBtn.Grey, maxBtn.Grey, makeBtn.Price) = (!isReady, count.Most == 1, "");
        source.Clear();
        result.Clear();
        if (isReady)
        {
            result.Init(Target);
            result.SetNumLab($"{count.Value}");
        }
        if (currConfig == null)
            desc.Text = LanguageTool.GetText("emblem_choose");
        else
            DrawChosen(currConfig);
    }

    /// <summary>An item's name in the colour of its quality.</summary>
    protected static string NameOf(int item) =>
        $"[{QualityLook.Of(GameUtil.GetItemQuality(item)).Text.Readable().Hex}]{GameUtil.GetItemNameById(item)}[-]";

    protected abstract void DrawChosen(EmblemEntity emblem);

    protected abstract void Make(EmblemEntity emblem);

    /// <param name="fields">All but the count.</param>
    protected void Send(int code, JsonValue fields, string successKey, string failureKey)
    {
        fields["count"] = count.Value;
        var command = new SocketIOCommand(this, code, _ => OnMade(successKey), _ => WeakTipCtrl.CreateTip(failureKey))
        {
            FieldMap = fields,
        };
        makeBtn.SendOnce(command.Send);
    }

    protected void OnCount(int chosen) => Draw();

    protected void OnMax()
    {
        count.Value = count.Most;
        Draw();
    }

    protected void OnMake()
    {
        if (currConfig != null && Target != 0)
            Make(currConfig);
    }

    private void OnMade(string key)
    {
        count.Value = 1;
        Draw();
        madeEff.Play();
        WeakTipCtrl.CreateTip(key);
    }
}
