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
        nameInput.Text = effect.Path[(effect.Path.IndexOf('/') + 1)..];
        deleteBtn.Object.Active = delete is not null;
        Show(hangPointInput, effect.HangPoint);
        Show(moveSpeedInput, SkillTexts.Write(effect.MoveSpeed));
        Show(lifeTimeInput, SkillTexts.Write([effect.LifeTime]));
        Show(offsetInput, $"{effect.EffectOffset}");
    }

    protected override void OnCreated()
    {
        Hear(hangPointInput, text => row.HangPoint = text.Trim());
        Hear(moveSpeedInput, text =>
        {
            if (SkillTexts.Numbers(text) is not { } speeds)
                return;
            row.MoveSpeed.Clear();
            row.MoveSpeed.AddRange(speeds);
        });
        Hear(lifeTimeInput, text => row.LifeTime = SkillTexts.Numbers(text) is [var seconds] ? seconds : row.LifeTime);
        Hear(offsetInput, text => row.EffectOffset = text is "1" or "2" or "3" ? text[0] - '0' : row.EffectOffset);
    }

    private static void Show(Field field, string text)
    {
        if (!field.Input.Focused)
            field.Value = text;
    }

    private void Hear(Field field, Action<string> take) => field.Changed += () =>
    {
        if (!field.Input.Focused)
            return;
        take(field.Value);
        edited(row);
    };

    private void OnChoose() => EffectPicker.Create(path =>
    {
        row.Path = path;
        edited(row);
    });

    private void OnDelete() => remove.Call();
}
