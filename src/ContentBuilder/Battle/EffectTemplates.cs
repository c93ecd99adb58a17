using System.Xml.Linq;
using Sixways.Engine.Battle;

namespace Sixways.ContentBuilder.Battle;

/// <summary>A template for every effect of the recipes, for the paths that the code names, and for every row of the effect table.</summary>
internal static class EffectTemplates
{
    public static void Write(IEnumerable<EffectEntity> effects, SkillEffects skills, string pathsFile, RecipeBook book, OutputFolder files)
    {
        void WriteChosen(string path, ChosenEffect chosen)
        {
            if (!book.EffectNames.Contains(chosen.Name))
                throw chosen.Source.Wrong($"no effect '{chosen.Name}'");
            files.WriteTemplate(path, Template(chosen.Name, chosen.Scale, chosen.Turn));
        }

        foreach (var name in book.EffectNames)
            files.WriteTemplate($"Effect/fx/{name}", Template(name, 1, 0));
        foreach (var (path, row) in Row.Read(pathsFile))
            WriteChosen(path, new(row["effect"] ?? "", float.TryParse(row["scale"], out var scale) ? scale : 1, row));
        foreach (var effect in effects.Where(effect => !files.HasTemplate(effect.Path)))
        {
            WriteChosen(effect.Path, skills.Choose(effect.Path)
                ?? throw new ContentFault(pathsFile, 1, $"effect {effect.Id} has the path '{effect.Path}', which nothing makes"));
        }
    }

    /// <summary>The size stands on a child, because the game sets the scale of what it takes from a pool.</summary>
    private static XElement Template(string recipe, float scale, float turn) => new(
        "Object",
        new XElement("Particles", new XAttribute("recipe", recipe), new XAttribute("scale", scale), new XAttribute("turn", $"0,{turn},0")));
}
