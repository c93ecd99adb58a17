/*
 * Shows one effect row in the editor's list and writes changes straight into it. Init binds the
 * row and its callbacks; the handlers from OnCreated look these up when they run, so they follow
 * whatever Init bound last. Each accepted change is written first and then reported through
 * edited, which lets the owner mark and redraw it.
 */
namespace Sixways.Game.Tools;

/// <summary>One effect of a skill or a buff: its picture, where it hangs, how it flies and how long it lives.</summary>
public sealed class EffectEditorEffectDataItem : Component
{
    private Button nameInput = null!;
    private Field hangPointInput = null!, moveSpeedInput = null!, lifeTimeInput = null!, offsetInput = null!;
    private IconButton deleteBtn = null!;
    private EffectEntity row = null!;
    private Action<EffectEntity> edited = null!;
    private Action? remove;

    public void Init(EffectEntity effect, Action<EffectEntity> changed, Action? delete)
    {
        (row, edited, remove) = (effect, changed, delete);
        // Drops the first folder, so "a/b/c" shows as "b/c"; without a slash IndexOf gives -1 and
        // the whole path stays.
        nameInput.Text = effect.Path[(effect.Path.IndexOf('/') + 1)..];
        deleteBtn.Object.Active = delete is not null;
        SkillTexts.Show(hangPointInput, effect.HangPoint);
        SkillTexts.Show(moveSpeedInput, SkillTexts.Write(effect.MoveSpeed));
        SkillTexts.Show(lifeTimeInput, SkillTexts.Write([effect.LifeTime]));
        SkillTexts.Show(offsetInput, $"{effect.EffectOffset}");
    }

    protected override void OnCreated()
    {
        Hear(hangPointInput, SkillTexts.HangPoint, point => row.HangPoint = point);
        Hear(moveSpeedInput, SkillTexts.Numbers, speeds =>
        {
            row.MoveSpeed.Clear();
            row.MoveSpeed.AddRange(speeds);
        });
        // Exactly one number is accepted; none or several are turned into null.
        Hear(lifeTimeInput, text => SkillTexts.Numbers(text) is [_] seconds ? seconds : null, seconds => row.LifeTime = seconds[0]);
        // The text itself is passed on, as Hear takes only reference types; its one digit becomes
        // the number, '3' - '0' being 3.
        Hear(offsetInput, text => text is "1" or "2" or "3" ? text : null, place => row.EffectOffset = place[0] - '0');
    }

    private void Hear<T>(Field field, Func<string, T?> read, Action<T> take) where T : class => SkillTexts.Hear(field, read, value =>
    {
        take(value);
        edited(row);
    });

    private void OnChoose() => EffectPicker.Create(path =>
    {
        row.Path = path;
        edited(row);
    });

    private void OnDelete() => remove.Call();
}
