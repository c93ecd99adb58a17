namespace Sixways.Game.Guild;

/// <summary>All members by what they have done to the guild's bosses, for whoever shares out what those have left.</summary>
public sealed class SocietyStoryWarehouseRankCtrl : UIComponent
{
    private UIEndlessList grid = null!;
    private Button clearBtn = null!;

    private static GuildStoryManager Story => GuildStoryManager.Instance;

    public static SocietyStoryWarehouseRankCtrl Create() => Create<SocietyStoryWarehouseRankCtrl>("SocietyStoryWarehouseRankPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        Story.Load();
    }

    protected override void DrawState()
    {
        grid.Show(Story.Damages, (SocietyStoryWarehouseRankMenberItem row, SocietyStoryWarehouseRankConfig member) => row.Init(member));
        (clearBtn.Object.Active, clearBtn.Grey) = (SocietyManager.Instance.IsOfficer, !Story.HasDamages);
    }

    private void OnClearRank() => Story.ClearDamages(clearBtn);
}
