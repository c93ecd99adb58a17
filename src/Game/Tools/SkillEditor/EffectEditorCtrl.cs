/*
 * Shows one skill level of one hero, writes what is typed straight into the row that the battle
 * reads, and casts it on a stage. The hero, the skill index and the level stepper together pick
 * the row, which Skill looks up anew at each use. An edit goes from a field through Hear into the
 * row, then to OnSkillEdited, which marks it in the EffectEditorMgr, halts the stage and redraws.
 * The stage decides which skills are listed, and the defender's part works only on a
 * PvpSkillStage. Saving, packaging, undoing and leaving go through Workshop.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>The skill editor: one skill of a hero at one level, its times, sounds and effects, and a stage on which to see them.</summary>
public sealed class EffectEditorCtrl : UIComponent
{
    private const string GUI_PATH = "EffectEditorPanel";
    private const int FirstEffectPage = 2, BuffPage = 6;

    /// <summary>
    /// Open sets both of these on the created screen; the handlers that OnCreated registers read
    /// them only when an edit arrives.
    /// </summary>
    private EffectEditorMgr edits = null!;
    private SkillStage stage = null!;
    private SubTabs tabs = null!;
    private SceneObject timesPart = null!, soundsPart = null!, effectsPart = null!, defendPart = null!;
    private Label heroLab = null!, skillLab = null!, savedLab = null!, emptyLab = null!, defendSkillLab = null!;
    private Stepper levelStepper = null!;
    private Field heroIdInput = null!, defendModelInput = null!, skillReleaseInput = null!, damageCountInput = null!,
        shakeCoefCountInput = null!;
    private Field prepareSoundInput = null!, attackSoundInput = null!, beAttackSoundInput = null!;
    private UIEndlessList effectGrid = null!;
    private Button addBtn = null!, addBuffBtn = null!, saveBtn = null!, packageBtn = null!;
    private Switch allLevelsSwitch = null!;
    private List<int> heroes = [], skills = [];
    /// <summary>
    /// skillIndex counts within skills, defendSkillIndex within the defender's own list from
    /// SkillsOf; each goes back to 0 when its hero changes.
    /// </summary>
    private int heroId, skillIndex, defendSkillIndex;

    private static SkillManager Skills => SkillManager.Instance;

    /// <summary>The row that is being edited, and that the next cast uses.</summary>
    private SkillLevelEntity Skill => Skills.GetSkillLevelConfig(skills[skillIndex], levelStepper.Value)!;

    /// <summary>What the defender strikes back with, at the level that is open or its highest below.</summary>
    private SkillLevelEntity? DefendSkill => stage is not PvpSkillStage camps ? null
        : Skills.GetSkillLevelConfigById(SkillsOf(camps.DefenderId)[defendSkillIndex])!.Values.Last(row => row.Level <= levelStepper.Value);

    /// <summary>
    /// Reading this gives the row a SkillSound if it has none, so it is for edits only; Redraw asks
    /// Skill.SkillSound and leaves the row alone.
    /// </summary>
    private SkillSound Sounds => Skill.SkillSound ??= new();

    /// <summary>
    /// Pages 2 to 5 are the groups 1 to 4. The clamp is for the other pages, since Redraw asks for
    /// a group there too: page 0 would give -1 and becomes Skill, page 6 would give 5 and becomes
    /// AttackPrepare.
    /// </summary>
    private EffectGroup GroupOpen => (EffectGroup)Math.Clamp(tabs.Index - 1, (int)EffectGroup.Skill, (int)EffectGroup.AttackPrepare);

    public static void OpenPve() => Open(new PveSkillStage());

    public static void OpenPvp() => Open(new PvpSkillStage());

    public override bool GoBack()
    {
        OnEnterGame();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Only the first number counts; a list without any sets the time to 0.
        Hear(skillReleaseInput, "skillReleaseTime", SkillTexts.Numbers,
            numbers => Skill.SkillReleaseTime = numbers is [var seconds, ..] ? seconds : 0);
        Hear(damageCountInput, "damageCount", SkillTexts.Numbers, numbers => Replace(Skill.DamageCount, numbers));
        Hear(shakeCoefCountInput, "shakeCoefCount", SkillTexts.Shakes, shakes => Replace(Skill.ShakeCoefCount, shakes));
        // The three sound inputs share one field name because their sounds sit in one message, so
        // a change to one of them marks, and copies to other levels, all three.
        Hear(prepareSoundInput, "skillSound", SkillTexts.Sounds, sounds => Replace(Sounds.PrepareSound, sounds));
        Hear(attackSoundInput, "skillSound", SkillTexts.Sounds, sounds => Replace(Sounds.AttackSound, sounds));
        Hear(beAttackSoundInput, "skillSound", SkillTexts.Sounds, sounds => Sounds.BeAttackSound = sounds.FirstOrDefault());
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The flag belongs to the shared audio manager and would stay set after this screen is
        // gone.
        BattleAudioManager.Instance.isUseLocalAudio = false;
    }

    protected override void OnFrame()
    {
        savedLab.Text = Workshop.StateOf(edits);
        if (Keys.Pressed(Key.Space))
            OnUseSkill();
        if (Keys.Pressed(Key.S))
            OnSave();
    }

    /// <summary>The saved edits come first: the stage's first cast has them.</summary>
    private static void Open(SkillStage stage)
    {
        // Made before the stage is built, so that a saved file that cannot be used throws while
        // Workshop.Try is still there to catch and explain it.
        var edits = new EffectEditorMgr();
        stage.Build(() =>
        {
            Camera.Main!.Viewport = SkillStage.Window;
            var screen = Create<EffectEditorCtrl>(GUI_PATH);
            (screen.edits, screen.stage) = (edits, stage);
            // SkillsOf asks the stage, which must therefore be set by now. Heroes without a usable
            // skill are left out, so whoever is picked from this list has a skill at index 0.
            screen.heroes = [.. HeroManager.Instance.GetHeroConfig().Keys.Where(hero => screen.SkillsOf(hero).Count > 0).Order()];
            screen.defendPart.Active = stage is PvpSkillStage;
            screen.ChooseHero(SkillStage.FirstHero);
            Workshop.Guard(screen, edits);
        });
    }

    private static void Replace<T>(Google.Protobuf.Collections.RepeatedField<T> list, IEnumerable<T> entries)
    {
        // The list is refilled in place, as a message's repeated field cannot be assigned. The
        // entries must not come from the same list, which is empty by the time they are read.
        list.Clear();
        list.AddRange(entries);
    }

    private void Hear<T>(Field field, string name, Func<string, T?> read, Action<T> take) where T : class =>
        SkillTexts.Hear(field, read, value =>
        {
            take(value);
            OnSkillEdited(name);
        });

    private void OnSkillEdited(string field)
    {
        // The row must already hold the new value here: copying takes it from this row, and marks
        // every level of the skill as edited.
        edits.Touch(Skill, field);
        if (allLevelsSwitch.On)
            edits.CopyToAllLevels(Skill, field);
        stage.Halt();
        Redraw();
    }

    /// <summary>
    /// Keeps the order of the hero's SkillIds. The last condition drops skills without levels, for
    /// which ShowSkill could find no highest one.
    /// </summary>
    private List<int> SkillsOf(int heroId) =>
    [
        .. HeroManager.Instance.GetHeroConfigById(heroId)!.SkillIds.Where(skill => Skills.GetSkillConfigById(skill) is { } row
            && stage.Uses(row.Type) && Skills.GetSkillLevelConfigById(skill) is { Count: > 0 }),
    ];

    private void ChooseHero(int hero)
    {
        (heroId, skills, skillIndex) = (hero, SkillsOf(hero), 0);
        stage.Load(heroId);
        ShowSkill();
    }

    private void ShowSkill()
    {
        levelStepper.Most = Skills.GetSkillLevelConfigById(skills[skillIndex])!.Keys.Max();
        // The level that was open may lie above the new skill's highest, so each skill starts at
        // 1.
        levelStepper.Value = 1;
        OpenPage(tabs.Index);
    }

    /// <summary>
    /// All pages from 2 on share one part. What fills it is decided by tabs.Index and not by this
    /// argument, so the two must agree.
    /// </summary>
    private void OpenPage(int page)
    {
        (timesPart.Active, soundsPart.Active, effectsPart.Active) = (page == 0, page == 1, page >= FirstEffectPage);
        Redraw();
    }

    private void Redraw()
    {
        var skill = Skill;
        heroLab.Text = GameUtil.GetHeroName(heroId);
        SkillTexts.Show(heroIdInput, $"{heroId}");
        SkillTexts.Show(defendModelInput, $"{(stage as PvpSkillStage)?.DefenderId}");
        skillLab.Text = $"{LanguageTool.GetText(Skills.GetSkillConfigById(skill.SkillId)!.Name)}\n{skill.SkillId}";
        defendSkillLab.Text = DefendSkill is { } answer ? LanguageTool.GetText(Skills.GetSkillConfigById(answer.SkillId)!.Name) : "";
        SkillTexts.Show(skillReleaseInput, SkillTexts.Write([skill.SkillReleaseTime]));
        SkillTexts.Show(damageCountInput, SkillTexts.Write(skill.DamageCount));
        SkillTexts.Show(shakeCoefCountInput, SkillTexts.Write(skill.ShakeCoefCount));
        SkillTexts.Show(prepareSoundInput, SkillTexts.Write(skill.SkillSound?.PrepareSound ?? []));
        SkillTexts.Show(attackSoundInput, SkillTexts.Write(skill.SkillSound?.AttackSound ?? []));
        SkillTexts.Show(beAttackSoundInput, SkillTexts.Write(skill.SkillSound?.BeAttackSound is { } hit ? [hit] : []));
        ShowEffects(skill);
    }

    private void ShowEffects(SkillLevelEntity skill)
    {
        var isBuffs = tabs.Index == BuffPage;
        var group = GroupOpen;
        var ids = isBuffs
            ? [.. skill.BuffId.Select(buff => HeroManager.Instance.GetBuffConfigById(buff)?.BuffEffect ?? 0)]
            : EffectEditorMgr.EffectsOf(skill, group);
        // Numbered before the ids without a row are dropped, so each effect keeps its place in the
        // skill's list: of 11, 12 and 13 with 12 unknown, 0 and 2 remain, and deleting the second
        // one shown removes entry 2.
        var effects = ids.Select(ViewManager.Instance.GetEffectEntityById).Index().Where(found => found.Item is not null).ToList();
        emptyLab.Object.Active = effects.Count == 0;
        addBuffBtn.Object.Active = isBuffs && stage is PvpSkillStage && skill.BuffId.Count > 0;
        // A hit holds a single id, so another can be added only while none is shown. Buffs'
        // effects can be changed here but neither added nor removed.
        addBtn.Object.Active = !isBuffs && (group != EffectGroup.Hit || effects.Count == 0);
        effectGrid.Show(effects, (EffectEditorEffectDataItem row, (int Index, EffectEntity? Effect) found) =>
            row.Init(found.Effect!, OnEffect, isBuffs ? null : () => OnRemoveEffect(found.Index)));
    }

    private void OnEffect(EffectEntity effect)
    {
        edits.Touch(effect);
        stage.Halt();
        Redraw();
    }

    private void OnAddEffect() => EffectPicker.Create(path =>
    {
        // The skill and group are read when the picker answers. AddEffect records only the new
        // effect; the call after it marks the skill's list as changed.
        edits.AddEffect(Skill, GroupOpen, path);
        OnSkillEdited(EffectEditorMgr.FieldOf(GroupOpen));
    });

    private void OnRemoveEffect(int index)
    {
        edits.RemoveEffect(Skill, GroupOpen, index);
        OnSkillEdited(EffectEditorMgr.FieldOf(GroupOpen));
    }

    /// <summary>
    /// Adding the count keeps a step back from going negative: with 8 heroes, -1 from index 0 gives
    /// 7.
    /// </summary>
    private void OnNextHero(int way) => ChooseHero(heroes[(heroes.IndexOf(heroId) + way + heroes.Count) % heroes.Count]);

    private void OnHeroId()
    {
        if (int.TryParse(heroIdInput.Value, out var hero) && heroes.Contains(hero))
            ChooseHero(hero);
        else
            WeakTipCtrl.CreateTip("skill_no_hero");
    }

    private void OnNextSkill(int way)
    {
        skillIndex = (skillIndex + way + skills.Count) % skills.Count;
        ShowSkill();
    }

    /// <summary>
    /// The argument is not needed, as Skill reads the level from the stepper.
    /// </summary>
    private void OnLevel(int level) => Redraw();

    private void OnUseSkill()
    {
        if (EffectEditorMgr.FaultOf(Skill) is { } fault)
            WeakTipCtrl.Create(fault);
        else if (!stage.Cast(Skill))
            WeakTipCtrl.CreateTip("skill_nobody_near");
    }

    private void OnAddBuff() => (stage as PvpSkillStage)?.GiveBuffs(Skill);

    /// <summary>
    /// DefendSkill is null only off the PvpSkillStage, and there the ?. skips the call together
    /// with its argument.
    /// </summary>
    private void OnDefendPlay() => (stage as PvpSkillStage)?.StrikeBack(DefendSkill!);

    private void OnNextDefendSkill(int way)
    {
        var count = SkillsOf(((PvpSkillStage)stage).DefenderId).Count;
        defendSkillIndex = (defendSkillIndex + way + count) % count;
        Redraw();
    }

    /// <summary>Everybody comes anew: unhurt, and without buffs.</summary>
    private void OnDefenders(int count)
    {
        if (stage is not PvpSkillStage camps)
            return;
        camps.Defenders = count;
        camps.Load(heroId);
    }

    private void OnLoadDefend()
    {
        if (stage is not PvpSkillStage camps || !int.TryParse(defendModelInput.Value, out var hero) || !heroes.Contains(hero))
        {
            WeakTipCtrl.CreateTip("skill_no_hero");
            return;
        }
        (camps.DefenderId, defendSkillIndex) = (hero, 0);
        camps.Load(heroId);
        Redraw();
    }

    private void OnUseLocalAudio(bool isOn)
    {
        BattleAudioManager.Instance.isUseLocalAudio = isOn;
        if (!isOn)
            return;
        var count = BattleAudioManager.Instance.DownLoadAllLocalAudioFileInCache();
        WeakTipCtrl.CreateTip("skill_local_audio", count, BattleAudioManager.LocalFolder);
    }

    private void OnTakeTables() => Workshop.Undo(edits, () =>
    {
        // Runs only after the warning is confirmed and the packaged values are back in the rows.
        stage.Halt();
        Redraw();
    });

    private void OnSave() => Workshop.Save(saveBtn, edits);

    private void OnPackage() => Workshop.Package(packageBtn, edits);

    private void OnEnterGame() => Workshop.Leave(edits);
}
