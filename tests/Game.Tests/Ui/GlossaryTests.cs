namespace Sixways.Game.Tests.Ui;

/// <summary>Whoever rests on a word is told what it means.</summary>
public sealed class GlossaryTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void CaptionsAndTheWordsOfSkillsAreExplained()
    {
        game.Enter(false, "level 20");
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoList()[0]);
        game.Settle();
        Assert.Equal("How much damage a hero can take.", ToldAt(LabelOf("HP")));
        Assert.StartsWith("Sums up how strong", ToldAt(LabelOf("Power  ")));
        Assert.StartsWith("Fragments of this hero", ToldAt(LabelOf("Star")));
        Assert.Equal("", ToldAt(LabelOf("Level Up")));

        var texts = LanguageManager.GetInstance();
        Assert.All(
            Interface.Find("HeroDetailAttribute")!.All<HeroAttribute>(hidden: true).Select(line => GameUtil.GetAttributeText(line.Type)),
            name => Assert.True(new[] { "glossary_", "battle_word_" }.Any(
                start => texts.FindText(start + name.ToLowerInvariant().Replace(' ', '_')) != null), name));

        game.Player.Click("skillGrid/0");
        game.Settle();
        var effect = Interface.Find("skillEff")!.Get<Label>()!;
        var told = new HashSet<string>();
        for (var x = effect.LocalRect.Left + 4; x < effect.LocalRect.Right; x += 12)
            told.Add(ToldAt(effect.Transform.ToWorld(new(x, effect.LocalRect.Top - 12, 0))));
        Assert.Contains(told, text => text.StartsWith("How hard a hero hits", StringComparison.Ordinal));
    }

    /// <summary>"Attack" is explained as a figure, so no text may say that somebody "attacks 6% faster".</summary>
    [Fact]
    public void MarkedWordsAreNouns()
    {
        game.Enter();
        var texts = SkillManager.Instance.GetSkillDic().Values.SelectMany(levels => levels.Values)
            .Select(row => LanguageTool.GetText(row.Desc));
        var marked = texts.Select(Glossary.Mark).Distinct().ToList();
        Assert.Contains(marked, text => text.Contains("[url=battle_word_attack_speed]", StringComparison.Ordinal));
        Assert.All(marked, text => Assert.DoesNotMatch(@"attacks?\[/url\] (\d|faster)", text));
    }

    private static Vector3 LabelOf(string start) => SceneObject.Tops.SelectMany(top => top.All<Label>())
        .First(label => label.ActiveAndEnabled && label.Shown.StartsWith(start, StringComparison.Ordinal)).Centre;

    private string ToldAt(Vector3 place)
    {
        game.Player.MoveTo(Interface.ToScreen(place.AsVector2()));
        game.App.Step(8, .1f);
        return Interface.Find("hoverTip") is { ActiveInTree: true } tip ? tip.Below<Label>()!.Shown : "";
    }
}
