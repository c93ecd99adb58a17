using System.Xml.Linq;
using Google.Protobuf;
using Sixways.Engine;
using Sixways.Engine.Battle;
using Sixways.Engine.Portraits;

namespace Sixways.ContentBuilder.Battle;

/// <summary>The templates at the paths of the model table, and the record of their states' lengths. A row's name is its recipe.</summary>
internal static class ModelTemplates
{
    /// <summary>
    /// Screens look along +z, so a figure turns round to face them. One that stands large is seen from a little higher up, so that its
    /// shadow has a floor to lie on.
    /// </summary>
    private const string Facing = "0,180,0", Posed = "-10,158,0";

    private const string BaseName = "milestone", RecordPath = "ClientConfig/ModelAnimator.bytes";

    /// <param name="persons">The clip sets of the living portraits, by the names of their figures.</param>
    public static void Write(
        IEnumerable<ModelEntity> models, RecipeBook book, IReadOnlyDictionary<string, string> persons, OutputFolder files)
    {
        var record = new ModelAnimatorEntity();
        // The game takes a length from the first id whose digits occur in the one asked for; a model's own id must come before those.
        foreach (var model in models.OrderByDescending(model => model.Id))
        {
            if (model.Name == BaseName)
            {
                files.WriteTemplate(model.ModelPath, new("Milestone"));
                continue;
            }
            var kind = book.Figure(model.Name)
                ?? throw new ContentFault($"content/{PackagedRecipes.Folder}/figures.txt", 1,
                    $"model {model.Id} needs a figure '{model.Name}'");
            record.AnimatorMap[model.Id] = Timings(kind);
            var gestures = persons.GetValueOrDefault(model.Name);
            files.WriteTemplate(model.ModelPath, InBattle(model.Name, kind, gestures));
            foreach (var path in new[] { model.ModelPathHeroView, model.ModelPathUiHero }.Except(["", model.ModelPath]))
            {
                var isLarge = path == model.ModelPathHeroView;
                files.WriteTemplate(path, gestures == null
                    ? OnShow(model.Name, kind, isLarge && kind.HasFace)
                    : Painted(isLarge ? model.Name : model.Name + PortraitKind.SmallMark, gestures));
            }
        }
        files.Write(RecordPath, record.ToByteArray());
    }

    private static ModelAnimatorControllerEntity Timings(FigureKind kind)
    {
        var controller = new ModelAnimatorControllerEntity();
        foreach (var state in kind.States)
            controller.AnimatorSpeedMap[state] = new() { State = { ["speed"] = 1, ["length"] = kind.Length(state) } };
        return controller;
    }

    /// <summary>The body has a layer of its own, which changes while the player aims; queries use the object's layer.</summary>
    /// <param name="gestures">The clip set, if the figure is shown as a painted person.</param>
    private static XElement InBattle(string name, FigureKind kind, string? gestures)
    {
        var figure = Figure(name, new XAttribute("layer", Layers.Default), new XAttribute("showsFace", kind.HasFace));
        if (gestures != null)
            figure.Element("Model")!.Add(new XAttribute("person", name + PortraitKind.SmallMark), new XAttribute("gestures", gestures));
        return figure;
    }

    /// <summary>A figure in a window; painted if it has a portrait. Giants are shrunk to fit below the name.</summary>
    private static XElement OnShow(string recipe, FigureKind kind, bool isLarge)
    {
        var figure = Figure(recipe, new XAttribute("turn", isLarge ? Posed : Facing), new XAttribute("scale", Math.Min(1, 1 / kind.Size)),
            new XAttribute("painted", kind.HasFace));
        if (isLarge)
            figure.Element("animator")!.Add(new XAttribute("pastime", "Skill_1"));
        return figure;
    }

    private static XElement Figure(string recipe, params XAttribute[] ofBody) => new(
        "Object",
        new XElement("animator", new XAttribute("clipSet", recipe)),
        new XElement("Model", new XAttribute("name", "body"), new XAttribute("recipe", recipe), ofBody));

    /// <summary>Figures with a portrait are shown as painted persons in every window.</summary>
    private static XElement Painted(string person, string clipSet) => new(
        "Object",
        new XElement("animator", new XAttribute("clipSet", clipSet)),
        new XElement("Portrait", new XAttribute("name", "body"), new XAttribute("person", person)));
}
