/*
 * Shows which artifacts a hero could take, in rows of two under two titles. Create stores the
 * hero, DrawState asks the manager for the choices and splits them by whether a hero wears them,
 * and each row passes OnEquipOver down to its items, so the answer to an item's command ends this
 * dialog.
 */
namespace Sixways.Game.Hero;

/// <summary>The artifacts that a hero could get: idle ones first, then those that other heroes would have to give up.</summary>
public sealed class ArtifactChooseCtr : UIComponent
{
    private const int PerLine = 2;

    private UIEndlessList list = null!;
    private Switch showStatusBtn = null!;
    private int heroId;

    public static ArtifactChooseCtr Create(int heroId)
    {
        var dialog = Create<ArtifactChooseCtr>("ArtifactChoosePanel");
        dialog.heroId = heroId;
        return dialog;
    }

    protected override void DrawState()
    {
        // The lookup keeps the order of GetChoices within each half, and gives an empty sequence
        // for a key that has no artifacts.
        var choices = ArtifactManager.Instance.GetChoices(heroId).ToLookup(artifact => artifact.heroId > 0);
        list.Show(
            [
                .. Lines("artifact_strength_choose_line_title_un_equip", choices[false]),
                .. Lines("artifact_strength_choose_line_title_equip", showStatusBtn.On ? [] : choices[true]),
            ],
            (ArtifactChooseLine line, (string Title, ArtifactInfo[] Artifacts) shown) =>
                line.SetInfo(shown.Title, shown.Artifacts, heroId, OnEquipOver));
    }

    /// <summary>
    /// Five artifacts make rows of 2, 2 and 1, and only the first carries the title. An empty group
    /// makes no rows, so its title is absent too.
    /// </summary>
    private static IEnumerable<(string Title, ArtifactInfo[] Artifacts)> Lines(string title, IEnumerable<ArtifactInfo> artifacts) =>
        artifacts.Chunk(PerLine).Select((line, place) => (place == 0 ? LanguageTool.GetText(title) : "", line));

    private void OnStatus(bool isIdleOnly)
    {
        list.ToStart();
        Stale();
    }

    private void OnEquipOver(ArtifactInfo artifact)
    {
        AudioManager.Instance.PlaySound("equipStrengthen");
        End();
    }
}
