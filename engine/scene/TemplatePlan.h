// What the files of a template say about its objects, once they are laid on each other. Not for others.
#pragma once
#include "engine/describe/ClassInfo.h"

struct ComponentPlan {
    std::string name; // of its class; a second one has "#2" behind it
    Value fields;
    const ClassInfo* type() const; // none when there is no such class
};

struct ObjectPlan {
    std::string name;
    Place place;
    Value settings = Value::map();
    std::vector<ComponentPlan> components;
    std::vector<std::unique_ptr<ObjectPlan>> children;
    std::vector<int> scopes; // the layers of content whose paths start here
    int depth = 0;

    ObjectPlan& child(std::string_view name, Place place); // a new one, unless there is one of that name
};

struct TemplatePlan {
    TemplatePlan(const std::string& address, const Value& file);
    static std::string baseAddress(const Value& extends);
    static const ClassInfo* componentClass(std::string_view name, const Place& at);

    ObjectPlan root;
    int scopes = 0; // of all its objects together
};
